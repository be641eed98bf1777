import { createHash } from 'node:crypto';
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { goAboard } from '@/app/testing/goAboard';
import { type CloudAnswer, Run } from '@/app/testing/run';
import { getDownloaderTasks } from '@/core/transfers/downloaderState';
import type { BoatNetwork } from '../../../../simulators/boat/network/boatNetwork';
import { upsertDevice } from '../../registry/deviceOperations';
import { device } from '../../registry/testing/deviceCloud';
import {
  getZorvikABUpdaterArg,
  getZorvikABUpdaterState,
  UpdateEntry,
  UpdateState,
  zorvikUpdaterSetInitArg,
} from './airState';
import { startTransferToMfd } from './overTheAir';
import { reentryZorvikUpdate } from './updaterFlow';
import ZorvikUpdaterScreen from './ZorvikUpdaterScreen';

const CONTENT = 'new software';
const sha1 = createHash('sha1').update(CONTENT).digest('hex');
const entry = {
  Models: ['QZR'],
  AppVersion: '2.5.0',
  File: 'https://a.example/q.zip',
  Size: 5_242_880,
  sha1,
};

let run: Run;
let boat: BoatNetwork;
let archive: CloudAnswer;
const later = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
const press = async (name: string) => {
  fireEvent.click(screen.getByRole('button', { name }));
  await later(100);
};
const until = async (state: number) => {
  for (let turn = 0; turn < 300 && getZorvikABUpdaterState(run.state) !== state; turn += 1) await later(100);
  expect(getZorvikABUpdaterState(run.state)).toBe(state);
};

beforeEach(async () => {
  archive = [200, CONTENT];
  const answer = ({ address }: { address: string }): CloudAnswer =>
    address === entry.File ? archive : [200, { MFDs: [entry] }];
  run = await Run.start({ answer });
  boat = goAboard(run);
  run.phone.scripted.os = 'ios';
  const properties = { type: 'mfd', model: 'QZR', ssid: 'Cockpit-23', passphrase: 'half-hitch' };
  run.store.dispatch(upsertDevice({ ...device('c', 'Cockpit'), serial_number: '24001806', properties }));
  const arg = {
    model: 'QZR',
    version: '2.4.118',
    serialNumber: '24001806',
    ssid: 'Cockpit-23',
    password: 'half-hitch',
  };
  run.store.dispatch(reentryZorvikUpdate({ ...arg, entry: UpdateEntry.DeviceInfoScreen }));
  drawOnPhone(run, <ZorvikUpdaterScreen />);
  await later(1000);
});
afterEach(() => run.end());

it.each([false, true])('updates a chartplotter step by step, on its own Wi-Fi: %s', async (hasHotspot) => {
  boat.change('cockpit', { hasHotspot });
  screen.getByText('Latest software version: 2.5.0');
  await press('Update');
  screen.getByText('Update downloaded, 5 MB');
  await press('Start update');
  await until(UpdateState.UPDATE_FINISH);
  expect(boat.phone('skerry').joined === 'Cockpit-23').toBe(hasHotspot);
  boat.change('cockpit', { isAway: true });
  boat.change('cockpit', { isAway: false });
  expect(boat.units.find(({ id }) => id === 'cockpit')?.details?.version).toBe('QZR-2.5.0');
});

it('finds the unit on a Wi-Fi that its user has joined, also when the phone may not know its name', async () => {
  run.phone.scripted.os = 'android';
  vi.spyOn(run.phone.platform.wifi, 'currentName').mockRejectedValue(new Error('Not told'));
  boat.change('cockpit', { hasHotspot: true });
  await press('Update');
  await press('Start update');
  await until(UpdateState.CONNECT_HOTSPOT);
  await boat.phone('skerry').wifi.join({ name: 'Cockpit-23', passphrase: 'half-hitch' });
  await until(UpdateState.UPDATE_FINISH);
});

it('offers each step that has failed again', async () => {
  archive = [503, ''];
  await press('Update');
  screen.getByText('The update could not be downloaded: download failed');
  archive = [200, CONTENT];
  await press('Retry');
  boat.change('cockpit', { isAway: true });
  await press('Start update');
  await until(UpdateState.CONNECT_HOTSPOT_ERROR);
  boat.change('cockpit', { isAway: false, fetchesUpdates: false });
  await press('Retry');
  await until(UpdateState.UPDATE_ERROR);
  boat.change('cockpit', { fetchesUpdates: true });
  await press('Retry');
  await until(UpdateState.UPDATE_FINISH);
});

it('stays given up when the makers answer late', async () => {
  let answer = (_late: CloudAnswer) => {};
  run.answer = () =>
    new Promise((resolve) => {
      answer = resolve;
    });
  const arg = getZorvikABUpdaterArg(run.state);
  if (arg) act(() => run.store.dispatch(zorvikUpdaterSetInitArg({ ...arg })));
  await later(1000);
  await press('Cancel');
  answer([200, { MFDs: [entry] }]);
  await later(100);
  expect(getZorvikABUpdaterState(run.state)).toBe(UpdateState.INIT);
});

it('fetches nothing more for a unit once another one gets its update', async () => {
  run.answer = () => new Promise(() => {});
  await press('Update');
  expect(getDownloaderTasks(run.state)).toHaveLength(1);
  const other = { ...device('d', 'Helm'), properties: { model: 'QZR' } };
  await act(() => run.store.dispatch(startTransferToMfd(other)));
  await later(100);
  expect(getDownloaderTasks(run.state)).toEqual([]);
});

it('begins after a restart with the file that it has', async () => {
  boat.change('cockpit', { fetchesUpdates: false });
  await press('Update');
  await press('Start update');
  await until(UpdateState.UPDATING);
  run = await run.restart();
  expect(getZorvikABUpdaterState(run.state)).toBe(UpdateState.READY_TO_UPDATE);
  // The way into the unit's Wi-Fi is known, and stands in no file.
  expect(getZorvikABUpdaterArg(run.state)?.password).toBe('half-hitch');
  expect([...run.phone.disk.entries.values()].join()).not.toContain('half-hitch');
});
