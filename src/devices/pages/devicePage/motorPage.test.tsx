import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { settle, showScreens } from '@/account/testing/showScreen';
import { Run } from '@/app/testing/run';
import { setConnection } from '@/core/deviceState/connectivity';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { GorlinModalParams } from '@/design';
import { getModalParams, hideModal } from '@/ui/modals/modalsState';
import { tell } from '@/ui/modals/tell';
import type { BoatNetwork } from '../../../../simulators/boat/network/boatNetwork';
import { bridge } from '../../link/motors/motorBridge';
import { motorLinks } from '../../link/motors/motorLinks';
import NewerMotors from '../../link/motors/NewerMotors';
import { goNearMotor, MOTOR } from '../../link/motors/testing/motorAboard';
import { addActiveDeviceErrors, getDevicesSuccess } from '../../registry/deviceActions';
import { getManagedDevice } from '../../registry/managedDeviceState';
import DevicePageScreen from './DevicePageScreen';

let run: Run;
let boat: BoatNetwork;
beforeEach(async () => {
  run = await Run.start();
  boat = goNearMotor(run);
  const motor = { ...getManagedDevice(run.state)!, serial_number: 'D26', has_owner: false };
  run.store.dispatch(getDevicesSuccess([motor]));
  run.store.dispatch(addActiveDeviceErrors(motor._id, [7]));
});
afterEach(() => run.end());

/** Screens are drawn anew only between two steps. */
const wait = async (milliseconds: number) => {
  for (let time = 0; time < milliseconds; time += 250) await settle(250);
};
const show = async () => {
  await showScreens(run, { DevicePageScreen }, <NewerMotors />);
  await wait(5000);
};
const alerts = () =>
  screen
    .queryAllByText(/^(Error detected|Register your device|Calibration)$/)
    .map(({ textContent }) => textContent);
const errors = () => getManagedDevice(run.state)?.localProperties?.device_errors?.activeErrors;
const modal = () => getModalParams(run.state) as GorlinModalParams;
const title = () => modal().title;

it('notes once what the motor complains about, and puts that before everything else', async () => {
  boat.change(MOTOR, { errors: '3,7,3' });
  const [known] = errors() ?? [];
  await show();
  const noted = errors();
  expect(noted?.map(({ errorId }) => errorId)).toEqual([3, 7]);
  expect(noted?.[1]).toBe(known);
  expect(alerts()).toEqual(['Error detected', 'Register your device', 'Calibration']);

  act(() => boat.change(MOTOR, { errors: '7,3', propRPM: 5 }));
  await wait(1000);
  expect(errors()).toBe(noted);
  act(() => boat.change(MOTOR, { errors: '' }));
  await wait(1000);
  expect(alerts()).toEqual(['Register your device', 'Calibration']);
});

it('asks whoever connects a raw motor to calibrate it, once each time, and over no other dialog', async () => {
  await show();
  expect(title()).toBe('settings');
  act(() => void run.store.dispatch(hideModal()));
  await bridge.setBoatScale([MOTOR, 3]);
  await wait(3000);
  expect(title()).toBeUndefined();

  const lose = async () => {
    act(() => boat.change(MOTOR, { isAway: true }));
    await wait(1000);
  };
  const connect = async () => {
    act(() => boat.change(MOTOR, { isAway: false }));
    fireEvent.click(screen.getByRole('button', { name: 'Connect' }));
    await wait(6000);
  };
  await lose();
  expect(alerts()).toEqual(['Register your device']);
  await connect();
  expect(title()).toBe('settings');

  await lose();
  act(() => void run.store.dispatch(tell({ title: 'software_update' })));
  await connect();
  expect(title()).toBe('software_update');
});

it("doesn't take another motor's link for this one's, though another phone has noted its address here", async () => {
  const motor = getManagedDevice(run.state)!;
  const properties = { ...motor.properties, paired_mobile_devices: [['x9', 'stern']] as [string, string][] };
  run.store.dispatch(getDevicesSuccess([{ ...motor, properties }]));
  await show();
  await bridge.connect([MOTOR]);
  await wait(1000);
  expect(motorLinks().connected).toEqual([MOTOR]);
  expect([screen.queryByText('Connected'), screen.queryByRole('button', { name: 'Connect' })]).toEqual([
    null,
    expect.anything(),
  ]);
});

it('asks for a calibration over its own page alone', async () => {
  await showScreens(run, { DevicePageScreen, SettingsScreen: () => null }, <NewerMotors />);
  for (let waited = 0; !alerts().includes('Calibration') && waited < 8000; waited += 250) await settle(250);
  expect(alerts()).toContain('Calibration');
  act(() => navigationUtils.navigate('SettingsScreen'));
  await wait(2000);
  expect(title()).toBeUndefined();
  act(() => navigationUtils.goBack());
  await wait(2000);
  expect(title()).toBe('settings');
});

it('asks whose the motor is, and not again whoever is a guest', async () => {
  await show();
  const register = () => fireEvent.click(screen.getByRole('button', { name: 'Register device' }));
  act(() => void run.store.dispatch(setConnection({ isInternetReachable: false })));
  register();
  expect(title()).toBe('connect_to_internet');
  act(() => void run.store.dispatch(setConnection({ isInternetReachable: true })));
  register();
  expect(title()).toBe('add_a_device');
  act(() => modal().onSecondaryAction?.());
  expect(alerts()).not.toContain('Register your device');
});
