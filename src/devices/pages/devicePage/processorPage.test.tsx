import { act, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { settle, showScreens } from '@/account/testing/showScreen';
import { Run } from '@/app/testing/run';
import { saveUserTokens } from '@/core/rest/userTokens';
import { type PinChallengeDeviceStatus, PinChallengeDeviceStatuses } from '../../device/vocabulary';
import { mfdMonitorConnected } from '../../network/devicesMonitorState';
import { addPinChallengeStatus, getDevicesSuccess } from '../../registry/deviceActions';
import { select } from '../../registry/managedDeviceState';
import { pairDeviceSuccess } from '../../registry/pairing/pairingState';
import { device } from '../../registry/testing/deviceCloud';
import { putSensorLogRunningInfo, type SensorLog } from '../../sensorLogs/sensorLogsState';
import { end, start } from '../../sync/syncState';
import DevicePageScreen from './DevicePageScreen';

const SERIAL_NUMBER = '120046113';
const CODE = `${SERIAL_NUMBER}-2-30`;
const { PinLocked, PinUnlocked, PinBlocked, PinTimeout } = PinChallengeDeviceStatuses;

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  const processor = {
    ...device(CODE, 'Regatta'),
    device_type_id: 'cpu',
    serial_number: SERIAL_NUMBER,
    properties: { type: 'cpu', model: 'FyrnEdge', deviceId: CODE, ip: '127.0.0.24' },
  };
  run.store.dispatch(getDevicesSuccess([processor]));
  run.store.dispatch(select(CODE));
});
afterEach(() => run.end());

const unit = { IP: '127.0.0.24', Name: 'Regatta', SerialNumber: Number(SERIAL_NUMBER) };
const isDisabled = (role: string, name: RegExp) =>
  screen.getByRole(role, { name }).getAttribute('aria-disabled') === 'true';

const LOCKED = 'In order to use this device, you need to enter the PIN';
it.each<[PinChallengeDeviceStatus, minutes: number, told: string[]]>([
  [PinTimeout, 2.5, ['Too many PIN attempts made. Try again in 3 minutes.', 'Pin required']],
  [PinTimeout, 4, ['Too many PIN attempts made. Try again in 1 minute.', 'Pin required']],
  [PinTimeout, 5, ['Pin required']],
  [PinLocked, 60, ['Enter PIN to access', LOCKED, 'Enter PIN code', 'Pin required']],
  [PinBlocked, 60, ['Restart your device to enter your PIN.']],
  [PinUnlocked, 0, []],
])('tells what a unit wants that has said "%s" %s minutes ago', async (status, minutes, told) => {
  run.store.dispatch(addPinChallengeStatus({ registeredDeviceID: SERIAL_NUMBER, status }));
  await settle(minutes * 60_000);
  run.store.dispatch(mfdMonitorConnected(unit));
  await showScreens(run, { DevicePageScreen });
  expect(screen.queryAllByText(/PIN/i).map(({ textContent }) => textContent)).toEqual(told);
  expect(isDisabled('link', /^Settings/)).toBe(told.includes('Pin required'));
});

const log: SensorLog = {
  id: 'log',
  deviceId: SERIAL_NUMBER,
  size: 1,
  local_path: 'log',
  syncing: 'downloading',
};
it('fetches sailing data from a unit that is there and ours, while nothing else is synced', async () => {
  run.store.dispatch(saveUserTokens({ token: 't', quarnTokenData: { sub: 'me' } }));
  await showScreens(run, { DevicePageScreen });
  const changes = [
    mfdMonitorConnected(unit),
    pairDeviceSuccess({ quarn_id: 'me', deviceId: CODE }),
    start('21004711'),
    end('21004711'),
    putSensorLogRunningInfo(log),
  ];
  const looks = changes.map((change) => {
    act(() => void run.store.dispatch(change));
    return isDisabled('button', /^Sync/);
  });
  expect(looks).toEqual([true, false, true, false, true]);
});
