import { afterEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { getIsLoggedIn, getUserData } from '@/core/session/accountSelectors';
import { createDisk } from '@/platform/testing/testPlatform';
import { IDA } from './testing/account';

let run: Run;
afterEach(() => run.end());

const start = async (secrets: Record<string, string>) => {
  const disk = createDisk();
  const user = { ...IDA, user_settings: { powerSavingUnit: 'extreme' } };
  disk.entries.set('persistStoreFS/auth', JSON.stringify({ user }));
  for (const [name, password] of Object.entries(secrets)) {
    disk.secrets.set(name, { userName: name, password });
  }
  run = await Run.start({ disk });
  await vi.advanceTimersByTimeAsync(0);
};
const events = () => run.phone.productAnalytics.track.mock.calls.map(([name]) => name);
const powerSaving = () => getUserData(run.state)?.user_settings?.powerSavingUnit;

it('starts up whoever was signed in: known to the marketing platform, with a battery that lasts', async () => {
  await start({ token: 'jwt' });
  expect(getIsLoggedIn(run.state)).toBe(true);
  expect(run.phone.platform.marketing.identify).toHaveBeenCalled();
  expect(powerSaving()).toBe('extra');
  expect(events()).toEqual(['Application Installed', 'First session launched', 'Application Opened']);
  expect(run.state.auth.installId).toMatch(/^LOCAL-[\da-f]{16}$/);

  run = await run.restart();
  await vi.advanceTimersByTimeAsync(0);
  expect(events()).toEqual(['Application Opened']);
});

it('changes nothing for somebody whose tokens are gone or unreadable', async () => {
  await start({ token: 'jwt', quarnTokenData: '{broken' });
  expect(getIsLoggedIn(run.state)).toBe(false);
  expect(run.state.deepLinking.stackCompleted).toBe(true);
  expect(powerSaving()).toBe('extreme');
  expect(run.state.offline.outbox).toEqual([]);
});
