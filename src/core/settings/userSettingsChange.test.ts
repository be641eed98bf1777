import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { getUser } from '@/account/getUser';
import { setLanguage, toggleSystemLanguage } from '@/account/language';
import { bodyOf, IDA, recordActions, sentTo } from '@/account/testing/account';
import { Run } from '@/app/testing/run';
import { getRawMapCamera } from '@/chart/camera/mapSelectors';
import { setCamera } from '@/chart/camera/mapState';
import { doResetHints } from '@/chart/hints/seenHints';
import { i18n } from '@/i18n/texts';
import { delay } from '@/measures/time';
import { toggleUserSetting } from '@/settings/toggleUserSetting';
import { saveUserTokens } from '../rest/userTokens';
import { getUserData } from '../session/accountSelectors';
import { loginSuccess } from '../session/authActions';
import type { User } from '../session/user';
import { getUserSettings } from './selectors';
import type { DepthShadingOption, DepthShadingParams, UserSettings } from './userSettings';
import {
  resetAllLocalNotifications,
  resetLocalNotification,
  setUserSettingsState,
  updateUserSettings,
} from './userSettingsChange';

const actions = recordActions();
let run: Run;
beforeEach(async () => {
  run = await Run.start();
  await vi.advanceTimersByTimeAsync(0);
  run.store.dispatch(loginSuccess({ ...IDA, user_settings: {} }));
  actions.length = 0;
});
afterEach(() => run.end());
const stored = () => getUserData(run.state)?.user_settings;
const bearing = () => getRawMapCamera(run.state).bearing;

it('turns a setting on first when the record has none, and the chart north when it may not turn any more', () => {
  run.store.dispatch(setCamera({ bearing: 90 }));
  run.store.dispatch(toggleUserSetting('mapRotation'));
  expect([stored()?.mapRotation, bearing()]).toEqual([true, 90]);
  run.store.dispatch(toggleUserSetting('mapRotation'));
  expect([stored()?.mapRotation, bearing()]).toEqual([false, 0]);
});

it('sends a change of the language at once', async () => {
  run.answer = () => [200, IDA];
  run.store.dispatch(saveUserTokens({ token: 'jwt' }));
  run.phone.setOnline(true);
  await vi.advanceTimersByTimeAsync(5000);
  run.sent.length = 0;
  await run.store.dispatch(setLanguage('fr'));
  await vi.advanceTimersByTimeAsync(0);
  expect(
    sentTo(run, '/user', 'PUT').map((request) => bodyOf(request).user_settings.selectedLanguage),
  ).toEqual(['fr']);
});

it('keeps a change that reached the cloud while the older record was on its way', async () => {
  run.store.dispatch(saveUserTokens({ token: 'jwt' }));
  let record: User = { ...IDA, user_settings: { windUnit: 'knots' } };
  run.answer = async ({ method, body }) => {
    if (method === 'PUT') {
      record = { ...IDA, user_settings: JSON.parse(String(body)).user_settings };
      return [200, record];
    }
    const ofNow = record;
    await delay(1000);
    return [200, ofNow];
  };
  run.phone.setOnline(true);
  await vi.advanceTimersByTimeAsync(1);
  const refresh = run.store.dispatch(getUser());
  run.store.dispatch(updateUserSettings({ windUnit: 'mph' }));
  await vi.advanceTimersByTimeAsync(5000);
  await refresh;
  expect(run.state.offline.outbox).toEqual([]);
  expect(stored()?.windUnit).toBe('mph');
});

it('changes only what was changed, also within a setting, and nothing where the cloud does not tell the rest', async () => {
  run.store.dispatch(saveUserTokens({ token: 'jwt' }));
  const consent = { hasMarketingConsent: true, hasBoaterFeedbackConsent: true };
  run.store.dispatch(loginSuccess({ ...IDA, user_settings: { userConsentData: consent } }));
  run.store.dispatch(
    updateUserSettings({ userConsentData: { ...consent, hasBoaterFeedbackConsent: false } }),
  );
  let user_settings = { windUnit: 'mph', userConsentData: { ...consent, hasMarketingConsent: false } };
  let isTelling = false;
  run.answer = (request) => {
    user_settings = bodyOf(request)?.user_settings ?? user_settings;
    return [200, isTelling ? { ...IDA, user_settings } : {}];
  };
  run.phone.setOnline(true);
  await vi.advanceTimersByTimeAsync(1000);
  expect(sentTo(run, '/user', 'PUT')).toEqual([]);
  isTelling = true;
  await vi.advanceTimersByTimeAsync(60_000);
  expect(user_settings).toMatchObject({
    windUnit: 'mph',
    userConsentData: { hasMarketingConsent: false, hasBoaterFeedbackConsent: false },
  });
});

it.each([
  ['went out without an answer', true, ['windUnit'], { windUnit: 'mph' }],
  [
    'waits since a version that named no settings',
    false,
    undefined,
    { speedUnit: 'mph', temperatureUnit: 'F' },
  ],
])("leaves another device's later settings alone when a change %s", async (_how, isSent, keys, later) => {
  let user_settings: Record<string, string> = { windUnit: 'knots', speedUnit: 'knots' };
  let losesAnswers = isSent;
  run.answer = (request) => {
    user_settings = bodyOf(request)?.user_settings ?? user_settings;
    if (request.method === 'PUT' && losesAnswers) {
      throw new TypeError('Network request failed');
    }
    return [200, { ...IDA, user_settings }];
  };
  run.store.dispatch(saveUserTokens({ token: 'jwt' }));
  run.store.dispatch(loginSuccess({ ...IDA, user_settings }));
  await vi.advanceTimersByTimeAsync(1000);
  run.phone.setOnline(isSent);
  const change = setUserSettingsState({ windUnit: 'kmh' }, run.state);
  run.store.dispatch({ ...change, meta: { ...change.meta, keys } });
  await vi.advanceTimersByTimeAsync(10);
  run = await run.killAndStart();

  losesAnswers = false;
  user_settings = { ...user_settings, ...later };
  run.store.dispatch(saveUserTokens({ token: 'jwt' }));
  run.phone.setOnline(true);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(run.state.offline.outbox).toEqual([]);
  expect(user_settings).toMatchObject({ windUnit: 'kmh', ...later });
});

describe("presets of depth colors, while the answer to this phone's change was lost", () => {
  const preset = (name: string, to: number): DepthShadingOption => ({
    name,
    depthColorsData: [{ color: '#0000FF', range: [0, to] }],
  });
  const [bay, fjord, night] = [preset('Bay', 3), preset('Fjord', 6), preset('Night', 9)];
  const inUse = (selectedOptionIndex: number, ...options: DepthShadingOption[]) => ({
    customDepthShadingEnabled: true,
    selectedOptionIndex,
    options,
  });

  it.each<[string, DepthShadingParams, Partial<UserSettings>, DepthShadingParams]>([
    [
      'are there with those of another phone, each once',
      inUse(2, bay, fjord, night),
      { depthShadingParams: inUse(2, bay, fjord, preset('Theirs', 4)) },
      inUse(3, bay, fjord, preset('Theirs', 4), night),
    ],
    [
      'stay deleted where either has deleted them, with the same one in use',
      inUse(0, fjord),
      { depthShadingParams: inUse(1, bay, fjord, night) },
      inUse(0, fjord, night),
    ],
    [
      'keep their depths in the unit that another phone has chosen',
      inUse(0, preset('Bay', 4), fjord),
      { verticalUnits: 'feet', depthShadingParams: inUse(0, preset('Bay', 9.8425), preset('Fjord', 19.685)) },
      inUse(0, preset('Bay', 13.1234), preset('Fjord', 19.685)),
    ],
  ])('%s', async (_what, ours, theirs, expected) => {
    const metres = { verticalUnits: 'meters' as const, depthShadingParams: inUse(1, bay, fjord) };
    let user_settings: Partial<UserSettings> = metres;
    let losesAnswers = true;
    run.answer = (request) => {
      user_settings = bodyOf(request)?.user_settings ?? user_settings;
      if (request.method === 'PUT' && losesAnswers) {
        throw new TypeError('Network request failed');
      }
      return [200, { ...IDA, user_settings }];
    };
    run.store.dispatch(saveUserTokens({ token: 'jwt' }));
    run.store.dispatch(loginSuccess({ ...IDA, user_settings }));
    run.store.dispatch(updateUserSettings({ depthShadingParams: ours }));
    run.phone.setOnline(true);
    await vi.advanceTimersByTimeAsync(10);
    expect(user_settings.depthShadingParams).toEqual(ours);
    // It may as well have been the request that was lost.
    user_settings = { ...metres, ...theirs };
    losesAnswers = false;
    await vi.advanceTimersByTimeAsync(60_000);
    expect(run.state.offline.outbox).toEqual([]);
    expect([user_settings.depthShadingParams, getUserSettings(run.state).depthShadingParams]).toEqual([
      expected,
      expected,
    ]);
  });
});

it('plans notifications anew, one or all', () => {
  run.store.dispatch(resetLocalNotification('tailoredWeather', 1234));
  run.store.dispatch(resetLocalNotification('trafficLocalNotification', -1));
  expect(stored()?.notificationScheduledAt).toMatchObject({
    tailoredWeather: 1234,
    trafficLocalNotification: -1,
    waypointsLocalNotification: 0,
  });
  run.store.dispatch(resetAllLocalNotifications());
  expect(Object.values(stored()?.notificationScheduledAt ?? {})).toEqual([0, 0, 0, 0, 0]);
});

it('introduces the application anew', () => {
  run.store.dispatch(updateUserSettings({ brandedOnBoardingSeenCount: 2, bottomsheetModalViewed: true }));
  run.store.dispatch(doResetHints());
  expect(stored()).toMatchObject({ brandedOnBoardingSeenCount: 0, bottomsheetModalViewed: false });
  expect(actions).toContain('HINTS/RESET_HINTS_REQUEST');
});

it("follows the phone's language, and English where it speaks another", async () => {
  await run.store.dispatch(setLanguage('fr'));
  expect([i18n.currentLocale(), stored()?.selectedLanguage]).toEqual(['fr', 'fr']);
  expect(actions).not.toContain('TELVAR_CHART_SETTINGS/RE_INIT');

  run.store.dispatch(updateUserSettings({ useSystemLanguage: false }));
  run.phone.scripted.locale = 'ja_JP';
  await run.store.dispatch(toggleSystemLanguage());
  expect(i18n.currentLocale()).toBe('en');
  expect(getUserSettings(run.state)).toMatchObject({ selectedLanguage: 'en', useSystemLanguage: true });
  expect(actions).toContain('TELVAR_CHART_SETTINGS/RE_INIT');

  // Another phone, which follows its own, has left that with the account.
  run.store.dispatch(updateUserSettings({ selectedLanguage: 'fr' }));
  await run.store.dispatch(toggleSystemLanguage());
  expect(i18n.currentLocale()).toBe('en');
  expect(getUserSettings(run.state)).toMatchObject({ selectedLanguage: 'en', useSystemLanguage: false });

  // Another phone has begun to follow its own while somebody read this one's pages, which stayed as they were.
  await run.store.dispatch(setLanguage('fr'));
  run.store.dispatch(updateUserSettings({ selectedLanguage: 'it', useSystemLanguage: true }));
  await run.store.dispatch(toggleSystemLanguage());
  expect(i18n.currentLocale()).toBe('fr');
  expect(getUserSettings(run.state)).toMatchObject({ selectedLanguage: 'fr', useSystemLanguage: false });
});
