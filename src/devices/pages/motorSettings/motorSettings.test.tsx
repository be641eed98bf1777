/*
 * Runs both settings screens against a simulated boat network and checks the orders sent to the
 * motor as well as what the screens show afterwards. Each test opens a device from the list,
 * changes a control and lets time pass with settle. A spy on the bridge's call records the setting
 * orders in `orders`, and `answer`, where a test sets it, replies in place of the simulated motor.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { settle, showScreens } from '@/account/testing/showScreen';
import { Run } from '@/app/testing/run';
import { hold, lift } from '@/design/testing/fingers';
import { layOut } from '@/design/testing/layOut';
import { platform } from '@/platform';
import { getToasts } from '@/ui/toasts/toastState';
import type { BoatNetwork } from '../../../../simulators/boat/network/boatNetwork';
import { bridge } from '../../link/motors/motorBridge';
import NewerMotors from '../../link/motors/NewerMotors';
import { goNearMotor, MOTOR } from '../../link/motors/testing/motorAboard';
import DeviceSettingsListScreen from './DeviceSettingsListScreen';
import DeviceSettingsScreen from './DeviceSettingsScreen';

let run: Run;
let boat: BoatNetwork;
/**
 * Holds the full arguments of each setting order, name first, in the order they were sent.
 */
let orders: unknown[][];
/** In place of the motor's own. */
let answer: (() => Promise<unknown>) | undefined;
beforeEach(async () => {
  run = await Run.start();
  boat = goNearMotor(run);
  orders = [];
  answer = undefined;
  const motors = platform().motorBridge!;
  // Taken before the spy replaces it, since the mock would otherwise call itself. It is applied to
  // motors to keep its `this`.
  const { call } = motors;
  vi.spyOn(motors, 'call').mockImplementation(async (...order) => {
    // Matches names such as setBoatScale. Other calls go through even while `answer` is set, so
    // the screens go on reading the simulated motor's own state.
    const isSetting = /^set[A-Z]/.test(order[0]);
    if (isSetting) orders.push(order);
    return isSetting && answer ? answer() : call.apply(motors, order);
  });
  await showScreens(run, { DeviceSettingsListScreen, DeviceSettingsScreen }, <NewerMotors />);
  await settle(4000);
});
afterEach(() => {
  run.end();
  vi.restoreAllMocks();
});

const open = async (section: string) => {
  fireEvent.click(screen.getByText(section));
  await settle(1500);
};
/** Fields with the same title are told apart by their order. */
const choose = async (field: RegExp, place: number, option: string) => {
  fireEvent.click(screen.getAllByRole('button', { name: field })[place]!);
  await settle(100);
  fireEvent.click(screen.getByRole('radio', { name: option }));
  await settle(1500);
};
/** The part of the screen that moves the thumb. */
const track = () => {
  // Climbs from the slider until the parent also holds the title 'Boat scale'. That leaves the
  // slider's outermost element, beside the title, and its first child is what gets the width of
  // 132.
  let part: Element = screen.getByRole('slider');
  while (!part.parentElement?.textContent?.includes('Boat scale')) part = part.parentElement!;
  const frame = part.firstElementChild!;
  layOut(frame, 132);
  return frame;
};
const toasts = () => getToasts(run.state).map(({ type }) => type);
const isChosen = (option: string) =>
  screen.getByRole('radio', { name: option }).getAttribute('aria-checked') === 'true';

it('gives the buttons of the pedal and the remote their functions, and shows the old one when the motor refuses', async () => {
  await open('Foot Pedal');
  // The lower left one.
  await choose(/No function/, 3, 'Anchor lock');
  expect(orders).toEqual([['setProgrammableDevice', MOTOR, 5, 6, 1]]);
  // A single match shows that the other five buttons kept their function.
  expect(screen.getAllByText('Anchor lock')).toHaveLength(1);

  // From here on the motor does not answer, so the next choice has to end in one toast and the old
  // function.
  act(() => boat.change(MOTOR, { isSilent: true }));
  await choose(/No function/, 0, 'Waypoint');
  await settle(2000);
  expect([toasts(), screen.queryByText('Waypoint')]).toEqual([['BLE_COMMAND_FAILED'], null]);
});

it('lets a long press do something of its own', async () => {
  await open('Remote control');
  // The remote has two buttons with one long press field each, so place 1 is the second button's.
  await choose(/^Long press/, 1, 'Cruise control');
  expect(orders).toEqual([['setProgrammableDevice', MOTOR, 6, 3, 0]]);
});

it('sets the motor once the slider is released, and once for each choice', async () => {
  await open('Motor');
  const frame = track();
  // The drag ends at 3, and only one setBoatScale order may follow, however many values the thumb
  // passed.
  hold(frame, 30, 66);
  lift(frame);
  fireEvent.click(screen.getByRole('radio', { name: 'Prop in' }));
  await settle(1500);
  expect([orders, isChosen('Prop in')]).toEqual([
    [
      ['setBoatScale', MOTOR, 3],
      ['setStowDirection', MOTOR, 2],
    ],
    true,
  ]);

  // Somebody sets it back at the chartplotter.
  const scale = () => screen.getByRole('slider').getAttribute('aria-valuenow');
  expect(scale()).toBe('3');
  // Goes past the screen, so the slider can learn of the 0 only from what the motor reports.
  await bridge.setBoatScale([MOTOR, 0]);
  await settle(1500);
  expect(scale()).toBe('0');

  act(() => boat.change(MOTOR, { isSilent: true }));
  fireEvent.click(screen.getByRole('radio', { name: 'Prop out (default)' }));
  await settle(1500);
  expect([toasts(), isChosen('Prop in')]).toEqual([['BLE_COMMAND_FAILED'], true]);
});

it('shows what the motor reports where it takes an order and does nothing', async () => {
  await open('Motor');
  // Confirms each setting order without handing it to the motor, whose values therefore stay as
  // they were.
  answer = async () => true;
  const frame = track();
  hold(frame, 30, 66);
  lift(frame);
  fireEvent.click(screen.getByRole('radio', { name: 'Prop in' }));
  await settle(2500);
  // The chosen 3 stays for a while without a toast. After another 1000 the reported 0 is back,
  // with one failure for the slider and one for the radio group.
  expect([screen.getByRole('slider').getAttribute('aria-valuenow'), toasts()]).toEqual(['3', []]);
  await settle(1000);
  expect([screen.getByRole('slider').getAttribute('aria-valuenow'), toasts()]).toEqual([
    '0',
    ['BLE_COMMAND_FAILED', 'BLE_COMMAND_FAILED'],
  ]);
});

it('tells of no failure where the answer was lost, and the button has its function', async () => {
  await open('Foot Pedal');
  // Carries out the order on the simulated motor and then throws, so the setting changes although
  // the caller sees an error.
  answer = async () => {
    boat.units[0]?.motor?.order('setProgrammableDevice', [5, 6, 1]);
    throw new Error('timed out');
  };
  await choose(/No function/, 3, 'Anchor lock');
  await settle(3000);
  // The report shows the chosen function, and that outweighs the error: there is no toast and the
  // choice stays.
  expect([toasts(), screen.queryAllByText('Anchor lock')]).toEqual([[], [expect.anything()]]);
});
