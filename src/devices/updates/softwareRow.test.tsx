import { act, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { BoatNetwork } from '../../../simulators/boat/network/boatNetwork';
import { unitsAboard } from '../../../simulators/boat/units/aboard';
import { mfdMonitorConnected } from '../network/devicesMonitorState';
import { upsertDevice } from '../registry/deviceOperations';
import { getSignedInQuarnAccountId, select } from '../registry/managedDeviceState';
import { device } from '../registry/testing/deviceCloud';
import { SoftwareRow } from './SoftwareRow';
import { SoftwareUpdateStatus, startUpdate, updateState } from './softwareUpdates';

let run: Run;
let boat: BoatNetwork;
beforeEach(async () => {
  run = await Run.start();
  boat = new BoatNetwork();
  boat.add(...unitsAboard(boat));
  run.phone.goAboard(boat.phone('skerry'));
});
afterEach(() => run.end());

it('asks a device that is there as its page opens whether it has installed what it got', async () => {
  boat.change('cockpit', { account: 'ours' });
  const IP = '127.0.0.23';
  const id = '24001806';
  const properties = { type: 'mfd', model: 'QZR', ip: IP };
  const cockpit = {
    ...device('c', 'Cockpit'),
    serial_number: id,
    device_software_version: '2.4',
    properties,
  };
  run.store.dispatch(upsertDevice(cockpit));
  run.store.dispatch(select('c'));
  run.store.dispatch(mfdMonitorConnected({ IP, Name: 'Cockpit', SerialNumber: id, VersionName: 'QZR-2.4' }));
  run.store.dispatch(startUpdate({ id, version: '2.5', remoteUrl: '', localUrl: 'a', size: 1 }));
  run.store.dispatch(updateState(id, SoftwareUpdateStatus.transferred));

  await drawOnPhone(run, <SoftwareRow device={cockpit} isConnected />);
  await act(() => vi.advanceTimersByTimeAsync(1000));
  screen.getByText('Pending verification...');
  expect(run.phone.alerts.map(({ title }) => title)).toEqual([
    'Restart your chartplotter to install the update',
  ]);
  expect(getSignedInQuarnAccountId(run.state)).toBe('ours');
});
