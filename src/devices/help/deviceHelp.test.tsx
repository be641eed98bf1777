import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { setLanguage } from '@/account/language';
import { settle, showScreens } from '@/account/testing/showScreen';
import { Run } from '@/app/testing/run';
import { SUPPORT_PHONE_NUMBER } from '@/core/config/buildSettings';
import { navigationUtils, navigatorRef } from '@/core/navigation/navigationUtils';
import { getUserSuccess } from '@/core/session/authActions';
import { AvailableLanguages } from '@/i18n/texts';
import type { RegisteredDevice } from '../device/registeredDevice';
import { addActiveDeviceErrors, getDevicesSuccess } from '../registry/deviceActions';
import { select } from '../registry/managedDeviceState';
import { getAllDevices } from '../registry/registrySelectors';
import { device } from '../registry/testing/deviceCloud';
import DeviceHelpScreen from './DeviceHelpScreen';
import DocumentListScreen from './DocumentListScreen';
import ErrorCodeScreen from './errorCodes/ErrorCodeScreen';
import ErrorCodesListHistoryScreen from './errorCodes/ErrorCodesListHistoryScreen';
import ErrorCodesListScreen from './errorCodes/ErrorCodesListScreen';
import UserDocumentationScreen from './UserDocumentationScreen';
import VideoListScreen from './VideoListScreen';

const Nothing = () => null;
const SCREENS = {
  DevicePageScreen: Nothing,
  DeviceHelpScreen,
  UserDocumentationScreen,
  DocumentListScreen,
  VideoListScreen,
  ErrorCodesListScreen,
  ErrorCodesListHistoryScreen,
  ErrorCodeScreen,
  WebViewScreen: Nothing,
  OtherIssuesScreen: Nothing,
};

let run: Run;
beforeEach(async () => {
  vi.stubEnv('TZ', 'Europe/Oslo');
  run = await Run.start();
});
afterEach(() => {
  run.end();
  vi.unstubAllEnvs();
});

const manage = async (record: Partial<RegisteredDevice>) => {
  run.store.dispatch(getDevicesSuccess([{ ...device('a', 'Bow'), ...record }]));
  run.store.dispatch(select('a'));
  await showScreens(run, SCREENS);
};
const open = async (name: keyof typeof SCREENS) => {
  act(() => navigationUtils.navigate(name));
  await settle(1000);
};
/** A row is a link in browsers, everything else a button. */
const controls = (name: string | RegExp) => [
  ...screen.queryAllByRole('link', { name }),
  ...screen.queryAllByRole('button', { name }),
];
/** What was opened last stands last. */
const press = async (text: string) => {
  fireEvent.click(screen.getAllByText(text).at(-1) ?? document.body);
  await settle(1000);
};
const here = () => {
  const { name, params } = navigatorRef.getCurrentRoute() ?? {};
  return [name, params];
};
const order = (...texts: string[]) =>
  texts.toSorted((one, other) => {
    const [first, second] = [screen.getByText(one), screen.getByText(other)];
    return first.compareDocumentPosition(second) & Node.DOCUMENT_POSITION_FOLLOWING ? -1 : 1;
  });

it('keeps what was read last at hand, until the texts are in another language', async () => {
  const titles = ['One', 'Two', 'Three', 'Four', 'Five', 'Six'];
  const docs = titles.map((title) => ({ title, url: `https://docs.example/${title}.pdf` }));
  await manage({ help: { docs: [...docs, { title: 'Out of print' }] } });
  run.store.dispatch(addActiveDeviceErrors('server-a', [3]));
  run.store.dispatch(addActiveDeviceErrors('server-a', []));
  for (const title of [...titles, 'Two']) {
    await open('DocumentListScreen');
    await press(title);
    expect(here()).toEqual(['WebViewScreen', { title, url: `https://docs.example/${title}.pdf` }]);
    await open('DevicePageScreen');
  }
  await open('DocumentListScreen');
  expect([screen.getAllByText('Out of print').length, controls('Out of print')]).toEqual([1, []]);
  await open('DevicePageScreen');

  await open('DeviceHelpScreen');
  expect(order(...titles.slice(1))).toEqual(['Two', 'Six', 'Five', 'Four', 'Three']);
  expect(screen.queryByText('One')).toBeNull();

  await act(() => run.store.dispatch(setLanguage(AvailableLanguages.es)));
  await settle();
  expect(screen.queryByText('Two')).toBeNull();
  const { device_errors } = getAllDevices(run.state)[0]?.localProperties ?? {};
  expect(device_errors?.historyErrors).toMatchObject([{ errorId: 3 }]);
});

it('finds a video by the user documentation, and keeps it at hand too', async () => {
  const video = { title: 'Set the boat scale', description: 'In a minute', url: 'https://videos.example/1' };
  await manage({ help: { videos: [video] } });
  await open('DeviceHelpScreen');
  for (const step of ['User documentation', 'Videos', video.title]) {
    await press(step);
  }
  const { url, title } = video;
  expect(here()).toEqual(['WebViewScreen', { url, title }]);
  const { recentsViewedDocs } = getAllDevices(run.state)[0]?.localProperties ?? {};
  expect(recentsViewedDocs).toEqual([{ type: 'video', ...video }]);
});

it.each([
  ['nothing', undefined, 0],
  ['a table that begins later', { 4: { errorCode: 'E4' } }, 0],
  ['a list', [{ errorCode: 'E0' }], 1],
  ['a table', { 0: { errorCode: 'E0' } }, 1],
])('offers the errors and a call where the cloud has sent %s', async (_case, error_codes, offers) => {
  await manage({ error_codes });
  await open('DeviceHelpScreen');
  expect(controls('User documentation')).toHaveLength(1);
  expect(controls('Error codes')).toHaveLength(offers);
  const calls = controls('Call us now');
  expect(calls).toHaveLength(offers);
  for (const call of calls) fireEvent.click(call);
  expect(vi.mocked(run.phone.platform.links.dial).mock.calls).toEqual(
    calls.map(() => [SUPPORT_PHONE_NUMBER]),
  );
});

const manual = { title: 'Batteries', url: 'https://docs.example/batteries.pdf', description: 'All of them' };
const error_codes = [
  {
    errorCode: 'E100',
    type: 'Battery',
    shortDescription: 'Low',
    severity: 4,
    help: { docs: [manual], videos: [] },
  },
  { errorCode: 'E101', type: 'Compass', severity: 4, help: { docs: [manual] } },
  { errorCode: 'E102', type: 'Propeller', notes: 'Weed' },
];
/** As they come back from the disk. */
const device_errors = {
  activeErrors: [
    { errorId: 1, date: '2026-05-03T10:05:00.000Z' },
    { errorId: 0, date: '2026-05-02T10:05:00.000Z' },
    { errorId: 9, date: '2026-05-04T10:05:00.000Z' },
    { errorId: 2, date: '2026-05-01T10:05:00.000Z' },
  ],
  historyErrors: [
    { errorId: 1, date: '2026-04-03T10:05:00.000Z' },
    { errorId: 1, date: '2026-04-01T10:05:00.000Z' },
  ],
};

it('lists what the device complains about by its date or its weight, and explains it', async () => {
  await manage({ error_codes, localProperties: { device_errors } });
  await open('ErrorCodesListScreen');
  expect(screen.queryByText('Not connected')).toBeTruthy();
  const codes = ['E100', 'E101', 'E102', '9'];
  const byDate = ['9', 'E101', 'E100', 'E102'];
  expect(order(...codes)).toEqual(byDate);
  for (const [choice, expected] of [
    ['Severity', ['E102', 'E101', 'E100', '9']],
    ['Recent', byDate],
  ] as const) {
    await press('Sort by');
    await press(choice);
    expect(order(...codes)).toEqual(expected);
  }

  await press('E101');
  expect(screen.queryByText('Related resources', { exact: false })).toBeNull();
  act(() => navigationUtils.goBack());
  await settle(1000);
  await press('E100');
  expect(screen.queryByText('Battery: Low')).toBeTruthy();
  expect(screen.getAllByText('2 May 26 • 12:05').length).toBeGreaterThan(0);
  await press('Contact support');
  expect(here()).toEqual(['OtherIssuesScreen', { screenTitle: 'E100' }]);
  act(() => navigationUtils.goBack());
  await settle(1000);
  await press('Batteries');
  expect(here()[0]).toBe('WebViewScreen');
  expect(getAllDevices(run.state)[0]?.localProperties).toEqual({
    device_errors,
    recentsViewedDocs: [{ type: 'pdf', ...manual }],
  });
});

it('shows an error that nobody knows by its number', async () => {
  await manage({ error_codes, localProperties: { device_errors } });
  await open('ErrorCodesListScreen');
  await press('9');
  expect(screen.queryByText('No error type found!')).toBeTruthy();
});

it.each([
  ['ida@example.com', 0],
  ['ida@crew.tovric.example', 1],
])('keeps what is solved, and lets %s delete it (%i)', async (email, buttons) => {
  run.store.dispatch(getUserSuccess({ _id: 'u', email }));
  await manage({ error_codes, localProperties: { device_errors } });
  await open('ErrorCodesListHistoryScreen');
  expect(screen.queryAllByText('Solved')).toHaveLength(2);
  expect(controls('Delete')).toHaveLength(buttons);
  if (buttons) {
    await press('Delete');
    expect(screen.queryByText('No error currently detected')).toBeTruthy();
    expect(controls('Delete')).toEqual([]);
  }
});
