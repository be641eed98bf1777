import { act, fireEvent, screen } from '@testing-library/react';
import type { ComponentType } from 'react';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { settle, showScreens } from '@/account/testing/showScreen';
import { Run } from '@/app/testing/run';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { delay } from '@/measures/time';
import { platform } from '@/platform';
import { getModalParams, hideModal } from '@/ui/modals/modalsState';
import { getMiniToast } from '@/ui/popups/miniToastState';
import type { BoatNetwork } from '../../../../simulators/boat/network/boatNetwork';
import { bridge } from '../../link/motors/motorBridge';
import NewerMotors from '../../link/motors/NewerMotors';
import { goNearMotor, MOTOR } from '../../link/motors/testing/motorAboard';
import CalibrateQuessaBowOffsetScreenOne from './CalibrateQuessaBowOffsetScreenOne';
import CalibrateQuessaBowOffsetScreenTwo from './CalibrateQuessaBowOffsetScreenTwo';
import CalibrateQuessaCompassScreenOne from './CalibrateQuessaCompassScreenOne';
import CalibrateQuessaCompassScreenTwo from './CalibrateQuessaCompassScreenTwo';
import CalibrateQuessaStepsScreen from './CalibrateQuessaStepsScreen';
import CalibrationInProgressScreen from './CalibrationInProgressScreen';

const SCREENS: Record<string, ComponentType> = {
  DevicePageScreen: () => null,
  DeviceHelpScreen: () => null,
  CalibrateQuessaStepsScreen,
  CalibrateQuessaBowOffsetScreenOne,
  CalibrateQuessaBowOffsetScreenTwo,
  CalibrateQuessaCompassScreenOne,
  CalibrateQuessaCompassScreenTwo,
  CalibrationInProgressScreen,
};

let run: Run;
let boat: BoatNetwork;
beforeEach(async () => {
  run = await Run.start();
  boat = goNearMotor(run);
  await showScreens(run, SCREENS, <NewerMotors />);
  await settle(4000);
});
afterEach(() => run.end());

/** Screens are drawn anew only between two steps. */
const wait = async (milliseconds: number) => {
  for (let time = 0; time < milliseconds; time += 250) await settle(250);
};
const open = async (name: string) => {
  act(() => navigationUtils.navigate(name));
  await settle(1500);
};
const button = (name: string) => screen.getAllByRole('button', { name }).at(-1)!;
const press = async (name: string, milliseconds = 1500) => {
  fireEvent.click(button(name));
  await wait(milliseconds);
};
const here = () => navigationUtils.getCurrentRoute();
const steering = () => boat.units[0]?.motor?.system.steeringActual;
const told = () => getMiniToast(run.state).message;

/** Has the motor take each order only after so many milliseconds, one after the other. */
const answerLate = (milliseconds: number) => {
  const motors = platform().motorBridge!;
  const { call } = motors;
  const orders: string[] = [];
  let last: Promise<unknown> = Promise.resolve();
  const late = vi.spyOn(motors, 'call').mockImplementation(async (...order) => {
    if (!/^set[A-Z]/.test(order[0])) return call.apply(motors, order);
    orders.push(order[0]);
    last = last.then(() => delay(milliseconds)).then(() => call.apply(motors, order));
    return last;
  });
  return { orders, stop: () => late.mockRestore() };
};

describe('the bow offset', () => {
  beforeEach(async () => {
    await open('CalibrateQuessaStepsScreen');
    await press('Bow offset calibration');
    await press('Next');
  });

  it('is taken when the motor has reported a valid one for three seconds, and leads on to the compass', async () => {
    await press('Save calibration', 500);
    // Somebody turns the head by its pedal, and saves once more.
    await bridge.setSteeringAngle([MOTOR, 12]);
    await bridge.setBowOffset([MOTOR, 125]);
    await wait(3000);
    expect([here(), told()]).toEqual(['CalibrateQuessaBowOffsetScreenTwo', '']);
    await wait(2000);
    expect([here(), told()]).toEqual(['CalibrateQuessaStepsScreen', 'Bow offset is successful']);
  });

  it('is refused when the motor finds none, and the user can try again', async () => {
    act(() => boat.change(MOTOR, { calibrates: false }));
    await press('Save calibration', 5000);
    expect(getModalParams(run.state)).toMatchObject({ title: 'calibration_wizard.bow_offset_invalid_title' });
    act(() => void run.store.dispatch(hideModal()));
    act(() => boat.change(MOTOR, { calibrates: true }));
    await press('Save calibration', 5000);
    expect(here()).toBe('CalibrateQuessaStepsScreen');
  });

  const loseMotor = async () => {
    act(() => boat.change(MOTOR, { isAway: true }));
    await settle(1000);
    act(() => boat.change(MOTOR, { isAway: false }));
    await bridge.connect([MOTOR]);
    await settle(500);
  };
  /** What draws the buttons of phones lets each press last for 130 ms. */
  const liftFinger = (turn: Element) => {
    document.body.addEventListener('touchend', (event) => event.stopPropagation(), { once: true });
    fireEvent.touchEnd(turn);
  };
  it.each<[end: string, (turn: Element) => unknown]>([
    ['it is released', (turn) => fireEvent.mouseUp(turn)],
    ['the finger is lifted, before the press has ended', liftFinger],
    ['the touch is taken away', (turn) => fireEvent.dragStart(turn)],
    ['another application comes', () => act(() => run.phone.heard.appState.tell(false))],
    ['the motor is lost', loseMotor],
  ])('turns the head for as long as a button is held, until %s', async (_end, end) => {
    const turn = button('Turn right');
    fireEvent.mouseDown(turn, { button: 0 });
    await settle(1000);
    expect(steering()).toBeGreaterThan(15);
    expect(steering()).toBeLessThan(23);
    await end(turn);
    await settle(100);
    const stopped = steering();
    await settle(500);
    expect(steering()).toBe(stopped);
  });

  it('turns no further once a button is released, however slow the motor is', async () => {
    const { stop } = answerLate(150);
    const turn = button('Turn right');
    fireEvent.mouseDown(turn, { button: 0 });
    await wait(1500);
    expect(steering()).toBeGreaterThan(5);
    fireEvent.mouseUp(turn);
    await settle(150);
    const stopped = steering();
    await wait(1000);
    expect(steering()).toBe(stopped);
    stop();
  });

  it('turns nothing for a button that was pressed while the motor was away', async () => {
    act(() => boat.change(MOTOR, { isAway: true }));
    await settle(1000);
    fireEvent.mouseDown(button('Turn right'), { button: 0 });
    act(() => boat.change(MOTOR, { isAway: false }));
    await bridge.connect([MOTOR]);
    await wait(1000);
    expect(steering()).toBe(0);
  });

  it('turns nothing for a button that was pressed just before another application came', async () => {
    fireEvent.mouseDown(button('Turn right'), { button: 0 });
    run.phone.scripted.isActive = false;
    act(() => run.phone.heard.appState.tell(false));
    await wait(1000);
    expect(steering()).toBe(0);
  });

  it('is not taken when the motor is lost before it has told any, whatever it has told before', async () => {
    await bridge.setBowOffset([MOTOR, 125]);
    await wait(2000);
    await press('Save calibration', 300);
    act(() => boat.change(MOTOR, { isAway: true }));
    await wait(4000);
    expect([here(), told()]).toEqual(['CalibrateQuessaBowOffsetScreenTwo', '']);
    expect(getModalParams(run.state)).toMatchObject({ title: 'calibration_wizard.bow_offset_error_title' });
  });

  it('turns the head by one step for whoever only taps a button', async () => {
    await press('Turn left', 500);
    expect(steering()).toBe(-1);
  });
});

describe('the compass', () => {
  const begin = async () => {
    await press('Next');
    await press('Begin calibration', 200);
  };

  it('is calibrated in a full circle, and with the bow offset done that is all', async () => {
    await bridge.setBowOffset([MOTOR, 125]);
    await open('CalibrateQuessaStepsScreen');
    await press('Compass calibration');
    await begin();
    expect([here(), screen.queryByText('Calibrating')]).toEqual([
      'CalibrationInProgressScreen',
      expect.anything(),
    ]);
    await wait(8000);
    expect([here(), told()]).toEqual(['DevicePageScreen', 'Calibration is successful']);
  });

  it.each([
    ['has lost its way', { calibrates: false }, { calibrates: true }],
    ['takes no orders', { isSilent: true }, { isSilent: false }],
  ])('can be tried again when the motor %s', async (_why, trouble, end) => {
    await open('CalibrateQuessaCompassScreenOne');
    act(() => boat.change(MOTOR, trouble));
    await begin();
    await wait(5000);
    expect(screen.queryByText('Compass calibration unsuccessful')).not.toBeNull();

    act(() => boat.change(MOTOR, end));
    await press('Try again', 200);
    await begin();
    expect(screen.queryByText('Compass calibration unsuccessful')).toBeNull();
    await wait(8000);
    expect(told()).toBe('Calibration is successful');
  });

  it('is asked for once, and opens nothing over the page that the user has gone to', async () => {
    const { orders, stop } = answerLate(2000);
    await open('CalibrateQuessaCompassScreenOne');
    await begin();
    await press('Begin calibration', 0);
    expect(orders).toEqual(['setCompassCalibration']);
    await open('DevicePageScreen');
    await wait(3000);
    expect(here()).toBe('DevicePageScreen');
    stop();
  });

  it('closes no page above the one that shows how far it is', async () => {
    await open('CalibrateQuessaCompassScreenOne');
    await begin();
    await open('DeviceHelpScreen');
    await wait(8000);
    expect([here(), told()]).toEqual(['DeviceHelpScreen', 'Calibration is successful']);
    act(() => navigationUtils.goBack());
    await wait(1000);
    expect(here()).toBe('CalibrateQuessaCompassScreenTwo');
  });

  it('is over when the motor is lost', async () => {
    await open('CalibrateQuessaCompassScreenOne');
    await begin();
    await wait(1000);
    act(() => boat.change(MOTOR, { isAway: true }));
    await wait(1000);
    expect(here()).toBe('CalibrateQuessaCompassScreenTwo');
    expect(getModalParams(run.state)).toMatchObject({ title: 'calibration_wizard.connection_lost_title' });
  });
});
