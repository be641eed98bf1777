/*
 * Runs both update screens against a cloud that serves one manifest and the files it offers. The
 * tests follow the updater from its argument to the reset, count how often a software file is
 * requested, and check what the outbox takes for the network. Requests are counted by the end of
 * their address, over the whole run, so the expected numbers add up from step to step.
 */
import { createHash } from 'node:crypto';
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { settle, showScreens } from '@/account/testing/showScreen';
import { type CloudAnswer, Run } from '@/app/testing/run';
import { postPlace } from '@/content/places/placeOperations';
import { setConnection } from '@/core/deviceState/connectivity';
import { setOutboxNetwork } from '@/core/outbox/outboxActions';
import { AUTO_DOWNLOAD_ALL, ENABLED } from '@/core/remoteFlags/flags';
import { setScreenConfig } from '@/core/remoteFlags/remoteFlagsState';
import { upsertDevice } from '@/devices/registry/deviceOperations';
import { device } from '@/devices/registry/testing/deviceCloud';
import DebugAutoUpdateScreen from './DebugAutoUpdateScreen';
import DebugZorvikUpdateScreen from './DebugZorvikUpdateScreen';
import { DebugAutoUpdateNetworkCallback } from './simulatedNetwork';

const CONTENT = 'new software';
/**
 * Hash and size are both taken from the content that the cloud serves, so an offer keeps matching
 * its file when the text is changed. The size is 12 here.
 */
const sha1 = createHash('sha1').update(CONTENT).digest('hex');
const offer = (model: string, name: string) => ({
  Models: [model],
  AppVersion: '9.9.0',
  File: `https://makers.example/${name}`,
  Size: CONTENT.length,
  sha1,
});
const MANIFEST = { MFDs: [offer('Strait 12', 'strait.upd'), offer('QZR', 'qzr.zip')] };

let run: Run;
beforeEach(async () => {
  // Only the host of the files is told apart. Whatever else is requested gets the manifest.
  const answer = ({ address }: { address: string }): CloudAnswer => [
    200,
    address.startsWith('https://makers.example') ? CONTENT : MANIFEST,
  ];
  run = await Run.start({ answer });
});
afterEach(() => run.end());

const press = async (name: string) => {
  fireEvent.click(screen.getByRole('button', { name }));
  await settle(1000);
};
const isDisabled = (name: string) =>
  screen.getByRole('button', { name }).getAttribute('aria-disabled') === 'true';
const sentFor = (end: string) => run.sent.filter(({ address }) => address.endsWith(end)).length;

it('takes the steps of an update with the unit that was set, and forgets them all', async () => {
  await showScreens(run, { ZorvikUpdaterDebugScreen: DebugZorvikUpdateScreen });
  await press('Set Init Arg');
  // Typed after the argument was set, so Detect must still look for QZR and find qzr.zip. Had it
  // used the field, it would have found strait.upd.
  fireEvent.change(screen.getByDisplayValue('QZR'), { target: { value: 'Strait 12' } });
  await press('Detect');
  expect(
    screen.getByText(/^Detected Result: .*"updateUrl": "https:\/\/makers.example\/qzr.zip"/s),
  ).toBeTruthy();
  expect([isDisabled('Set Init Arg'), isDisabled('Detect'), isDisabled('Download')]).toEqual([
    true,
    true,
    false,
  ]);
  await press('Download');
  screen.getByText('Updater State: READY_TO_UPDATE');
  expect([isDisabled('Download'), isDisabled('Update'), isDisabled('Cancel Updating')]).toEqual([
    true,
    false,
    true,
  ]);
  expect(document.body.textContent).not.toContain('quayplumbs');

  await press('Reset');
  screen.getByText('Updater State: INIT');
  expect(isDisabled('Set Init Arg')).toBe(false);
  // The sections are gone and not merely disabled. queryByRole gives null for a missing button,
  // where getByRole would throw.
  const steps = ['Detect', 'Download', 'Update'].map((name) => screen.queryByRole('button', { name }));
  expect(steps).toEqual([null, null, null]);
});

it('searches again for what it has fetched already', async () => {
  await showScreens(run, { DebugAutoUpdateScreen });
  expect(isDisabled('update a device detail randomly')).toBe(true);
  const helm = device('h', 'Helm');
  const properties = { ...helm.properties, model: 'Strait 12' };
  const flags = { software_update_auto_check: ENABLED, software_update_auto_download: AUTO_DOWNLOAD_ALL };
  act(() => {
    run.store.dispatch(setScreenConfig(flags));
    run.store.dispatch(setConnection({ isInternetReachable: true }));
    run.store.dispatch(
      upsertDevice({ ...helm, serial_number: '21004711', device_software_version: '2.0', properties }),
    );
  });
  screen.getByText(/^all devices: .*"Helm"/s);
  // The second press fetches nothing, as the search has been done. The reset fetches nothing by
  // itself either, but lets the next manifest bring the count to 2. The refreshed device brings it
  // to 3 without a reset.
  for (const [name, fetched] of [
    ['fetch product manifest', 1],
    ['fetch product manifest', 1],
    ['reset old update info', 1],
    ['fetch product manifest', 2],
    ['update a device detail randomly', 3],
  ] as const) {
    await press(name);
    // The name is compared along with the count, so that a failure tells which step it was.
    expect([name, sentFor('strait.upd')]).toEqual([name, fetched]);
    // Removed after each step, so that a count which stays the same isn't owed to a file still
    // lying there.
    await run.phone.platform.files.remove('MFDUpdate');
  }
});

it('lets the outbox believe in the network that it is told of', async () => {
  // The phone itself stays offline throughout, so a place can only be sent because of what the
  // screen reports.
  run.phone.setOnline(false);
  // As a build with the switch does it at the start.
  DebugAutoUpdateNetworkCallback((report) => run.store.dispatch(setOutboxNetwork(report)));
  await showScreens(run, { DebugAutoUpdateScreen });
  act(() => run.store.dispatch(postPlace({ title: 'Skerry' })));
  await settle(5000);
  // Nothing has been reported yet, so the place waits in the outbox.
  expect(sentFor('/places')).toBe(0);
  fireEvent.click(screen.getByText('isOnline'));
  await settle(5000);
  expect(sentFor('/places')).toBeGreaterThan(0);
  // The first press reported the opposite of the phone's reachability, thus online. This one
  // passes the reachability on as it is, still false, which is why the outbox ends up offline on a
  // cellular network.
  fireEvent.click(screen.getByText('isCellular'));
  await settle();
  expect(run.state.offline).toMatchObject({
    online: false,
    netInfo: { reach: 'cellular', isConnectionExpensive: true },
  });
});
