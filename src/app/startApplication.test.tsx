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

/** The last run ended in the pocket, and the disk takes its time for each entry. */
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
    return { ...entries, read: (name) => delay(wait).then(() => entries.read(name)) };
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

it('opens a link that came while the stored state was read', async () => {
  await startSlowly(3000);
  await pass(2000);
  phone.heard.address.tell('tovric://settings');
  await pass(3000);
  expect(navigationUtils.getCurrentRoute()).toBe('SettingsScreen');
});
