import { act, cleanup, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { settle, showScreen } from '@/account/testing/showScreen';
import { Run } from '@/app/testing/run';
import { delay } from '@/measures/time';
import { BluetoothState } from '@/platform/bluetooth/bluetooth';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { firmwareWork } from '../../link/motors/firmwareUpload';
import { bluetoothNear, TestMotor } from '../../link/motors/testing/testMotor';
import {
  manageTrollingMotorRequest,
  waitingFirmwareUpdatingRequest,
} from '../../link/motors/trollingMotorState';
import { getDevicesSuccess } from '../../registry/deviceActions';
import { select } from '../../registry/managedDeviceState';
import { device } from '../../registry/testing/deviceCloud';
import { getFirmwareStatus } from '../../updates/motors/olderMotorStatus';
import DevicePageScreen from './DevicePageScreen';

const olderMotor = (id: string, address: string): RegisteredDevice => ({
  ...device(id, id),
  device_type_id: 'brivel-pellar-trolling',
  connection_type: 'ble',
  properties: { type: 'trolling', serial_number: id, paired_mobile_devices: [['x9', address]] },
});

it('keeps its own motor connected, whichever was used before, and tries again at once and every half minute', async () => {
  const motor = new TestMotor('1815', 'AA:01');
  const run = await Run.start();
  run.phone.scripted.bluetooth = motor;
  run.store.dispatch(getDevicesSuccess([olderMotor('1815', 'AA:01'), olderMotor('other', 'AA:02')]));
  run.store.dispatch(manageTrollingMotorRequest('other'));
  run.store.dispatch(select('1815'));
  const connect = vi.spyOn(motor, 'connect');
  // As after a start, before the system has told.
  motor.switchTo(BluetoothState.Unknown);
  setTimeout(() => motor.switchTo(BluetoothState.PoweredOn), 500);
  await showScreen(run, DevicePageScreen);
  await settle(1000);
  expect(screen.queryByText('Device connected')).not.toBeNull();
  expect(connect.mock.calls).toEqual([['AA:01']]);

  motor.isNear = false;
  act(() => motor.drop());
  await settle(1000);
  expect(screen.queryByText('Not connected')).not.toBeNull();
  expect(connect).toHaveBeenCalledTimes(2);
  motor.isNear = true;
  await settle(30_000);
  expect(connect).toHaveBeenCalledTimes(3);
  expect(screen.queryByText('Device connected')).not.toBeNull();
  run.end();
});

it('lets go of the motor whose page is left, once that has its firmware, and tells of each what became of it alone', async () => {
  const bow = new TestMotor('1815', 'AA:01');
  const stern = new TestMotor('1816', 'AA:02');
  const isHeld = async () => [await bow.isConnected(bow.id), await stern.isConnected(stern.id)];
  const run = await Run.start();
  run.phone.scripted.bluetooth = bluetoothNear(bow, stern);
  run.store.dispatch(getDevicesSuccess([olderMotor('1815', bow.id), olderMotor('1816', stern.id)]));
  run.store.dispatch(select('1815'));
  await showScreen(run, DevicePageScreen);
  await settle(1000);
  firmwareWork().address = bow.id;
  act(() => void run.store.dispatch(select('1816')));
  await settle(5000);
  expect(await isHeld()).toEqual([true, true]);
  firmwareWork().address = undefined;
  await settle(1000);
  expect(await isHeld()).toEqual([false, true]);
  expect(screen.queryByText('Device connected')).not.toBeNull();

  run.store.dispatch(waitingFirmwareUpdatingRequest(bow.id));
  expect(getFirmwareStatus(run.state)).toBe('updated');
  cleanup();
  await settle(1000);
  expect(await isHeld()).toEqual([false, false]);
  run.end();
});

it('stays connected with a motor whose page is left and opened again while it is being connected', async () => {
  const motor = new TestMotor('1815', 'AA:01');
  const connect = motor.connect.bind(motor);
  vi.spyOn(motor, 'connect').mockImplementation(async (id) => {
    await delay(3000);
    return connect(id);
  });
  const run = await Run.start();
  run.phone.scripted.bluetooth = motor;
  run.store.dispatch(getDevicesSuccess([olderMotor('1815', motor.id), olderMotor('other', 'AA:02')]));
  run.store.dispatch(select('1815'));
  await showScreen(run, DevicePageScreen);
  for (const id of ['other', '1815']) {
    await settle(200);
    act(() => void run.store.dispatch(select(id)));
  }
  await settle(3000);
  await settle(3000);
  expect([await motor.isConnected(motor.id), screen.queryByText('Device connected')]).toEqual([
    true,
    expect.anything(),
  ]);
  run.end();
});
