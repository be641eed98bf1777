/*
 * Checks how actions are matched with rows and how the parameters of an event are put together, on
 * small tables written for the purpose instead of the real one. The `log` helper turns flat rows
 * into a table, passes a single action through `getLogAction` and returns the calls of the
 * tracker. The last test leaves the logger out and asks `appendTransientTrackingData` directly,
 * after filling the store of the run.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { setMapOverlayActivity } from '@/chart/modes/overlayState';
import { ACTIVITY } from '@/chart/modes/rootModes';
import { setScreenConfig } from '@/core/remoteFlags/remoteFlagsState';
import { loginSuccess } from '@/core/session/authActions';
import type { EventMapEntry } from './eventRow';
import { getLogAction } from './logAction';
import { appendTransientTrackingData, getPlatformTrackingData } from './transientData';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  // Lets timers that are already due and waiting promises finish before a test reads the state.
  await vi.advanceTimersByTimeAsync(0);
});
afterEach(() => run.end());

/**
 * A flat row: the conditions lie beside the event name, and even `type` may be left out.
 */
type Event = Omit<EventMapEntry, 'reduxEvent'> & Partial<EventMapEntry['reduxEvent']>;
const log = (rows: Event[], action: Record<string, unknown>) => {
  const track = vi.fn();
  // The default type comes before the spread, so a row with `type: 'OTHER'` keeps it and misses
  // the 'DONE' action.
  const table = rows.map(({ segmentEvent, segmentParams, ...condition }) => ({
    reduxEvent: { type: 'DONE', ...condition },
    segmentEvent,
    segmentParams,
  }));
  getLogAction(track, table, () => ({}))({ type: 'DONE', ...action }, run.state);
  return track.mock.calls;
};

describe('an action is an event', () => {
  const key = 'isOn';
  // A `filterPayload` with a key but no value compares the field with `undefined`: `{}` passes, `{
  // isOn: true }` does not, and a missing payload fails because it is no record. A plain `false`
  // is compared strictly, so `undefined` does not pass for it.
  it.each<[boolean, string, Partial<EventMapEntry['reduxEvent']>, Record<string, unknown>]>([
    [false, 'of another type', { type: 'OTHER' }, {}],
    [true, 'with the screen', { filterValue: { key: 'routeName', value: 'A' } }, { routeName: 'A' }],
    [false, 'with another screen', { filterValue: { key: 'routeName', value: 'A' } }, { routeName: 'B' }],
    [true, 'that lacks the field', { filterPayload: { key } }, { payload: {} }],
    [false, 'that has the field', { filterPayload: { key } }, { payload: { isOn: true } }],
    [false, 'without a payload to have the field', { filterPayload: { key } }, {}],
    [true, 'that is false itself', { filterPayload: false }, { payload: false }],
    [false, 'that is nothing instead of false', { filterPayload: false }, {}],
    [false, 'that the filter refuses', { filter: ({ payload }) => payload }, { payload: 0 }],
  ])('%s: %s', (isEvent, _what, condition, action) => {
    expect(log([{ segmentEvent: 'Done', ...condition }], action)).toHaveLength(isEvent ? 1 : 0);
  });
});

it('sends each event of an action, also when one before it finds nothing to tell of', () => {
  const calls = log(
    [
      {
        segmentEvent: 'Broken',
        // Throws while the parameters are made, inside the `try` of its own row, so the loop goes
        // on to the next two.
        segmentParams: () => {
          throw new Error('The device has gone');
        },
      },
      { segmentEvent: 'Opened' },
      { segmentEvent: 'Opened from', segmentParams: () => ({ referrer: 'list' }) },
    ],
    { params: { referrer: 'menu' } },
  );
  // 'Opened' gets 'menu' from the action; 'Opened from' has a referrer of its own, which is spread
  // later and wins.
  expect(calls.map(([name, { referrer }]) => [name, referrer])).toEqual([
    ['Opened', 'menu'],
    ['Opened from', 'list'],
  ]);
  // The failure is swallowed for the action but still reported, once for the one broken row.
  expect(run.phone.platform.telemetry.crashReporter.captureException).toHaveBeenCalledOnce();
});

it('adds what every event tells, which wins but leaves the order alone, and names only who agreed', () => {
  run.store.dispatch(setScreenConfig({ flag: 'enabled' }));
  run.store.dispatch(setMapOverlayActivity(ACTIVITY.NAVIGATE));
  // The privacy policy is accepted both times, so analytics consent alone makes the difference.
  const signIn = (hasAnalyticsConsent: boolean) => {
    const userConsentData = { hasAnalyticsConsent, hasAcceptedPrivacyPolicy: true };
    run.store.dispatch(
      loginSuccess({ _id: 'u1', quarn_id: 'q1', sso_migrated: false, user_settings: { userConsentData } }),
    );
  };
  // Entries instead of an object, because `toEqual` checks the order of an array but not that of
  // keys.
  const sent = () =>
    Object.entries(
      appendTransientTrackingData(run.state, { flag: 'own', depth: 3 }, getPlatformTrackingData),
    );
  signIn(true);
  // `flag` has the common value 'enabled' instead of 'own', yet stays first: overwriting a key
  // does not move it. A `false` is sent like any other value.
  const all = [
    ['flag', 'enabled'],
    ['depth', 3],
    ['map_activity_mode', 'navigate'],
    ['app_identifier', 'orvane-app-native'],
    ['device_session_count', 1],
    ['sso_migrated', false],
  ];
  expect(sent()).toEqual([...all, ['quarn_id', 'q1']]);
  signIn(false);
  expect(sent()).toEqual(all);
});
