/*
 * Checks when a shake opens the developers' screen, and what the shared state file holds and
 * leaves behind. The shake helper tells the phone's listeners, waits, and returns the route that
 * is then in front, so a shake without effect shows as an unchanged route. The sharing tests
 * replace the share sheet, because the file exists only while the sheet is open.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { settle, showScreens } from '@/account/testing/showScreen';
import { Run } from '@/app/testing/run';
import { postPlace } from '@/content/places/placeOperations';
import { INTERNAL_USERS } from '@/core/config/buildSettings';
import { SET_ENABLE_DEVELOPER_DIALOG_WHEN_SHAKING } from '@/core/developer/toggles';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { saveUserTokens } from '@/core/rest/userTokens';
import { getUserSuccess, logoutSuccess } from '@/core/session/authActions';
import { UploadType, uploaderTaskRequest } from '@/core/transfers/uploaderState';
import { addAuthentication, getDevicesSuccess } from '@/devices/registry/deviceActions';
import { device } from '@/devices/registry/testing/deviceCloud';
import { zorvikUpdaterSetInitArg } from '@/devices/updates/newerChartplotter/airState';
import { getKeysSuccess } from '@/features/traffic/trafficState';
import { FCMSetToken } from '@/notifications/push/pushNotificationsState';
import FetchStoreScreen from './FetchStoreScreen';

/**
 * The addresses in these tests are built from the build's own list, so they follow when its first
 * entry changes.
 */
const [DOMAIN = ''] = INTERNAL_USERS;
const Nothing = () => null;
const SCREENS = {
  MapWrapperScreen: Nothing,
  DebugStoreScreen: Nothing,
  ProtocolsDebugMain: Nothing,
  DeveloperDialogFetchStore: FetchStoreScreen,
};

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  run.phone.setOnline(false);
});
afterEach(() => run.end());

const signIn = (email: string) => {
  // Both are needed: the saga asks for a signed-in account as well as for an internal address.
  run.store.dispatch(saveUserTokens({ token: 'api-token-7' }));
  run.store.dispatch(getUserSuccess({ _id: 'u1', email }));
};
const shake = async () => {
  act(() => run.phone.heard.shake.tell());
  await settle();
  return navigationUtils.getCurrentRoute();
};

it('opens for staff alone, from every screen but those behind it', async () => {
  await showScreens(run, SCREENS);
  // The internal domain is only the beginning of this one, so a comparison that stops there would
  // wrongly let the user in.
  signIn(`x@${DOMAIN}.other.tld`);
  expect(await shake()).toBe('MapWrapperScreen');
  // Capitals must make no difference. The first shake still does nothing because the toggle is
  // off, and the same user gets the dialog once it is on.
  signIn(`X@${DOMAIN.toUpperCase()}`);
  SET_ENABLE_DEVELOPER_DIALOG_WHEN_SHAKING(false);
  expect(await shake()).toBe('MapWrapperScreen');
  SET_ENABLE_DEVELOPER_DIALOG_WHEN_SHAKING(true);
  expect(await shake()).toBe('DeveloperDialogFetchStore');

  fireEvent.click(screen.getByText('Debug Protocols'));
  expect(await shake()).toBe('ProtocolsDebugMain');
  // Puts DebugStoreScreen in front with MapWrapperScreen beneath it. Cancel must later lead back
  // to the former, the screen where the phone was shaken.
  act(() => navigationUtils.reset(['MapWrapperScreen', 'DebugStoreScreen'], 1));
  expect(await shake()).toBe('DeveloperDialogFetchStore');
  fireEvent.click(screen.getByText('Cancel'));
  await settle();
  expect(navigationUtils.getCurrentRoute()).toBe('DebugStoreScreen');

  // The record stays until it is wiped.
  act(() => run.store.dispatch(logoutSuccess(run.state.auth.user)));
  // Without tokens nobody counts as signed in, so an internal address that is still in the state
  // no longer opens the dialog.
  act(() => run.store.dispatch(saveUserTokens({})));
  expect(await shake()).toBe('DebugStoreScreen');
});

it('forgets with a restart that it was turned off', async () => {
  SET_ENABLE_DEVELOPER_DIALOG_WHEN_SHAKING(false);
  run = await run.restart();
  await showScreens(run, SCREENS);
  signIn(`x@${DOMAIN}`);
  expect(await shake()).toBe('DeveloperDialogFetchStore');
});

/**
 * Finds the files by the name that shareState gives them, in whatever folder they lie.
 */
const stored = () => [...run.phone.disk.files.keys()].filter((path) => path.includes('redux_store'));

/** Each is in the state for a reason of its own. */
const SECRETS: Record<string, UnknownAction> = {
  'push-7': FCMSetToken('push-7'),
  'radar-7': getKeysSuccess({ auth_key: 'radar-7', tracking_id: 'boat-7' }),
  'unit-7': addAuthentication({
    registeredDeviceID: 'a',
    authenticationRequired: true,
    authenticated: true,
    data: { token: 'unit-7' },
  }),
  'air-7': zorvikUpdaterSetInitArg({
    model: 'QZR',
    version: '1',
    serialNumber: '7',
    ssid: 'Bow-Wifi',
    password: 'air-7',
  }),
  'upload-7': uploaderTaskRequest('t', {
    url: 'https://storage.example/report.tarq?X-Amz-Expires=900&X-Amz-Signature=upload-7',
    filePath: 'report.tarq',
    type: UploadType.TARQ,
  }),
};

it.each(['closes', 'fails'])(
  'shares the state without its secrets, and keeps no file when the sheet %s',
  async (end) => {
    signIn(`x@${DOMAIN}`);
    const { store } = run;
    store.dispatch(postPlace({ title: 'Skerry' }));
    const chartplotter = device('a', 'Bow');
    const properties = { ...chartplotter.properties, ssid: 'Bow-Wifi', passphrase: 'anchors-aweigh' };
    store.dispatch(getDevicesSuccess([{ ...chartplotter, properties }]));
    for (const action of Object.values(SECRETS)) store.dispatch(action);
    const shared: Record<string, string> = {};
    // Reads the file while the sheet is open, as shareState removes it right afterwards. The
    // failing case throws only after the reading, so both endings leave a text to examine.
    run.phone.platform.shareSheet.shareFile = vi.fn(async (path) => {
      shared[path] = await run.phone.platform.files.readText(path);
      if (end === 'fails') throw new Error('No application takes this');
      return true;
    });

    await showScreens(run, { DeveloperDialogFetchStore: FetchStoreScreen });
    fireEvent.click(screen.getByText('Share redux store'));
    await settle();

    // If nothing was shared, both fall back to empty strings, and the check of the path fails
    // instead of the destructuring.
    const [[path, text] = ['', '']] = Object.entries(shared);
    expect(path).toMatch(/\/redux_store_\d{13}\.json$/);
    // The slice with the tokens must be missing from the file altogether. The other slices must
    // all be there, in the same order.
    const { userTokens: _left, ...slices } = run.state;
    expect(Object.keys(JSON.parse(text))).toEqual(Object.keys(slices));
    expect(text).toContain('\n  "places": {\n    "');
    // Ordinary content has to survive. X-Amz-Expires shows that the upload's address is still
    // there although its signature has been taken out.
    expect(['Skerry', 'Bow', 'Bow-Wifi', 'X-Amz-Expires'].filter((word) => !text.includes(word))).toEqual([]);
    const secrets = ['api-token-7', 'anchors-aweigh', ...Object.keys(SECRETS)];
    const held = JSON.stringify(slices);
    // Each secret must really be in the state, or its absence from the file would prove nothing.
    // The API token has to be found here too, although userTokens is left out, so another slice
    // holds it as well.
    expect(secrets.filter((secret) => !held.includes(secret))).toEqual([]);
    expect(secrets.filter((secret) => text.includes(secret))).toEqual([]);
    expect(stored()).toEqual([]);
  },
);

it('removes at the start what was being shared when the application was killed', async () => {
  // This promise never settles, so shareState waits at the sheet and doesn't reach the removal of
  // its file. That leaves the one file which the next start has to clear away.
  run.phone.platform.shareSheet.shareFile = () => new Promise(() => {});
  await showScreens(run, { DeveloperDialogFetchStore: FetchStoreScreen });
  fireEvent.click(screen.getByText('Share redux store'));
  await settle();
  expect(stored()).toHaveLength(1);
  run = await run.killAndStart();
  await settle();
  expect(stored()).toEqual([]);
});
