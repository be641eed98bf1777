import { act, render } from '@testing-library/react';
import type { ComponentType } from 'react';
import { afterEach, expect, it, vi } from 'vitest';
import { getLocation } from '@/core/location/locationState';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { store } from '@/core/store/holder';
import { delay } from '@/measures/time';
import { createDisk, createTestPlatform, type TestPlatform } from '@/platform/testing/testPlatform';
import { PERSIST_STORE_FOLDER } from './createApplication';
import { startApplication } from './startApplication';

let phone: TestPlatform;
afterEach(() => phone.storage.giveUp?.(true));

const pass = async (milliseconds: number) => {
  for (let passed = 0; passed < milliseconds; passed += 100) {
    await act(() => vi.advanceTimersByTimeAsync(100));
  }
};

/** The last run ended in the pocket, and the disk takes its time. */
const startSlowly = async (wait: number) => {
  vi.useFakeTimers();
  await Promise.all([
    import('@/map/screen/MapWrapperScreen'),
    import('@/settings/screens/SettingsMapScreen'),
  ]);
  const disk = createDisk();
  const store = (slice: string, state: object) =>
    disk.entries.set(`${PERSIST_STORE_FOLDER}/${slice}`, JSON.stringify(state));
  store('auth', { user: { _id: 'u1', email: 'ida@example.com', sso_migrated: true } });
  store('location', { isBackground: true, isPermissionPrimed: false, speedPoints: [0] });
  disk.secrets.set('token', { userName: 'token', password: 'jwt' });
  phone = createTestPlatform(disk);
  const { openEntries } = phone.platform;
  phone.platform.openEntries = (folder) => {
    const entries = openEntries(folder);
    return { ...entries, readAll: () => delay(wait).then(() => entries.readAll()) };
  };
  startApplication(phone.platform).then((App: ComponentType) => render(<App />));
};

const turn = async (isActive: boolean) => {
  phone.scripted.isActive = isActive;
  await act(async () => phone.heard.appState.tell(isActive));
};

it.each([
  [200, false],
  [1500, false],
  [1500, true],
  [10_000, false],
  [10_000, true],
])(
  'shows the boat from its first position on after a disk of %i ms, also if its user was away (%s)',
  async (wait, isLeft) => {
    await startSlowly(wait);
    await pass(100);
    if (isLeft) await turn(false);
    await pass(wait + 1500);
    if (isLeft) await turn(true);
    for (let minute = 0; minute < 5; minute += 1) {
      const fix = { longitude: 10.6, latitude: 59.7, accuracy: 4, altitude: 0, heading: 0, speed: 1 };
      await act(async () => phone.heard.position.tell({ ...fix, time: Date.now() }));
      expect(getLocation(store().getState())).toMatchObject({ latitude: 59.7 });
      await pass(60_000);
    }
  },
);

it.each([
  ['the stored state is read', 3000, 0],
  ['a weak line keeps the first screens waiting', 200, 5000],
])('opens once what comes while %s, and takes in each file', async (_what, wait, answerTime) => {
  await startSlowly(wait);
  phone.platform.remoteConfig.fetch = () => delay(answerTime);
  phone.scripted.launchAddress = 'content://mail/1/harbors.gpx';
  const takeIn = vi.spyOn(phone.platform.files, 'copy');
  await pass(2000);
  for (const address of ['content://mail/1/harbors.gpx', 'content://mail/2/bays.gpx', 'tovric://settings']) {
    phone.heard.address.tell(address);
  }
  await pass(7000);
  expect(takeIn.mock.calls.map(([from]) => from)).toEqual([
    'content://mail/1/harbors.gpx',
    'content://mail/2/bays.gpx',
  ]);
  expect(navigationUtils.getCurrentRoute()).toBe('SettingsScreen');
});
