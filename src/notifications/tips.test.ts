/*
 * Runs the application on a scripted phone with a set clock and checks which tips end up planned
 * there. begin signs somebody in and loadUser sends getUserSuccess, the action on which tips are
 * planned. The result is read from the phone's disk, while the store holds what the account
 * remembers.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { getUserData } from '@/core/session/accountSelectors';
import { getUserSuccess, loginSuccess } from '@/core/session/authActions';
import { getUserSettings } from '@/core/settings/selectors';
import { resetLocalNotification } from '@/core/settings/userSettingsChange';
import { increaseAppLaunchCounter } from '@/settings/rating/appRatingState';
import { EnableLocalNotifications } from './push/pushNotificationsState';

let run: Run;
beforeEach(() => {
  // Dates written here without an offset are read and printed in this zone, and its summer time
  // matters to one case.
  vi.stubEnv('TZ', 'Europe/Oslo');
});
afterEach(() => {
  run.end();
  vi.unstubAllEnvs();
});

const begin = async (now: string, { launches = 5, os = 'ios' as const, isOn = true } = {}) => {
  run = await Run.start({
    prepare: (phone) => {
      phone.scripted.os = os;
    },
  });
  vi.setSystemTime(new Date(now));
  run.store.dispatch(loginSuccess({ _id: 'u1' }));
  while (run.state.appRating.appLaunchCount < launches) run.store.dispatch(increaseAppLaunchCounter());
  run.store.dispatch(EnableLocalNotifications(isOn));
  // Comes last, since planTips returns early with fewer than 5 launches or with notifications off.
  await loadUser();
};
const loadUser = async () => {
  run.store.dispatch(getUserSuccess(getUserData(run.state) ?? {}));
  await vi.advanceTimersByTimeAsync(0);
};
const pending = () =>
  [...run.phone.disk.planned].map(([id, { time }]) => `${id}: ${new Date(time).toLocaleString('sv')}`);

it('plans each tip once, for one o’clock in the afternoon', async () => {
  await begin('2024-01-01T10:20:00');
  const planned = [
    '1: 2024-01-03 13:00:00',
    '2: 2024-01-13 13:00:00',
    '3: 2024-01-23 13:00:00',
    '4: 2024-02-02 13:00:00',
    '5: 2024-01-07 13:00:00',
  ];
  expect(pending()).toEqual(planned);
  expect(Object.values(getUserSettings(run.state).notificationScheduledAt).every((time) => time > 0)).toBe(
    true,
  );

  vi.setSystemTime(new Date('2024-01-02T10:20:00'));
  await loadUser();
  // The account now holds a moment for each tip, so a day later nothing moves to a newly counted
  // date.
  expect(pending()).toEqual(planned);
});

it('counts days, not hours, when summer time ends in between', async () => {
  await begin('2024-10-10T10:20:00');
  // Oslo's clocks go back on 27 October. From 13:00 on 10 October, 22 times 24 hours would end at
  // 12:00 on 1 November; counting calendar days keeps 13:00.
  expect(pending()).toContain('3: 2024-11-01 13:00:00');
});

it.each([
  ['whoever is still new', { launches: 4 }],
  ['whoever wants no notifications', { isOn: false }],
  ['newer Androids', { os: 'android' as const }],
])('plans none for %s', async (_who, given) => {
  await begin('2024-01-01T10:20:00', given as Parameters<typeof begin>[1]);
  expect(pending()).toEqual([]);
});

it('brings the one about the own weather back on another phone, until it is due or not wanted any more', async () => {
  await begin('2024-01-01T10:20:00');
  // An empty phone with an account that remembers its moments is what a second phone looks like.
  run.phone.disk.planned.clear();
  await loadUser();
  expect(pending()).toEqual(['5: 2024-01-07 13:00:00']);

  run.store.dispatch(resetLocalNotification('tailoredWeather', -1));
  await loadUser();
  expect(pending()).toEqual([]);

  // A moment before the set clock is still a planned one to planTips, so it goes to
  // reScheduleNotification and must not turn up on the phone.
  run.store.dispatch(resetLocalNotification('tailoredWeather', new Date('2023-12-24T13:00:00').getTime()));
  await loadUser();
  expect(pending()).toEqual([]);
});
