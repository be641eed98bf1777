import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { loginSuccess, logoutSuccess } from '@/core/session/authActions';
import { upsertDevice } from '../../registry/deviceOperations';
import {
  beginConnection,
  getIsConnecting,
  getIsSignedIntoSameQuarnAccountId,
  getManagedDevice,
  select,
  setSignedInQuarnAccount,
} from '../../registry/managedDeviceState';
import { updateLastWRntSyncTimeStamp } from '../../registry/registration';
import { device } from '../../registry/testing/deviceCloud';
import { getManagedMfdLastWRnTSyncDate } from '../../sync/lastSync';
import { deviceMonitorBeginScan, mfdMonitorConnected } from '../devicesMonitorState';
import { getConnectedMfdIp, getIsScanningForMFD } from './managedDevicePresence';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  run.store.dispatch(upsertDevice({ ...device('a', 'Helm'), serial_number: '7' }));
});
afterEach(() => run.end());

it('looks for the managed unit until the network has it', () => {
  run.store.dispatch(deviceMonitorBeginScan());
  expect(getIsScanningForMFD(run.state)).toBeUndefined();
  run.store.dispatch(select('a'));
  expect(getIsScanningForMFD(run.state)).toBe(true);
  run.store.dispatch(mfdMonitorConnected({ IP: '127.0.0.21', Name: 'Helm', SerialNumber: 7 }));
  expect([getIsScanningForMFD(run.state), getConnectedMfdIp(run.state)]).toEqual([false, '127.0.0.21']);
});

it('tells how long ago the managed unit was brought in line', () => {
  expect(getManagedMfdLastWRnTSyncDate(run.state)).toBe('');
  run.store.dispatch(select('server-a'));
  expect(getManagedMfdLastWRnTSyncDate(run.state)).toBe('Not synced yet');
  run.store.dispatch(updateLastWRntSyncTimeStamp('7'));
  vi.setSystemTime(Date.now() + 3 * 3_600_000);
  expect(getManagedMfdLastWRnTSyncDate(run.state)).toBe('Last sailing data sync 3 hours ago');
});

it('takes nobody on the unit and nobody here for the same, and lets go of it at sign-out', () => {
  run.store.dispatch(loginSuccess({ _id: 'u' }));
  expect(getIsSignedIntoSameQuarnAccountId(run.state)).toBe(false);
  run.store.dispatch(loginSuccess({ _id: 'u', quarn_id: 'ida' }));
  run.store.dispatch(setSignedInQuarnAccount('ida'));
  expect(getIsSignedIntoSameQuarnAccountId(run.state)).toBe(true);
  run.store.dispatch(select('a'));
  run.store.dispatch(beginConnection());
  run.store.dispatch(logoutSuccess(undefined));
  expect([getManagedDevice(run.state), getIsConnecting(run.state)]).toEqual([undefined, false]);
});
