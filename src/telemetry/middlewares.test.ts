import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { updateConsentData } from '@/account/consent/updateConsentData';
import { getUser } from '@/account/getUser';
import { forceLogout } from '@/account/signOut';
import { IDA } from '@/account/testing/account';
import { Run } from '@/app/testing/run';
import { postPlace } from '@/content/places/placeOperations';
import { getBookmarksFailure } from '@/content/publicPlaces/bookmarks/bookmarksState';
import { setScreenConfig } from '@/core/remoteFlags/remoteFlagsState';
import { saveUserTokens } from '@/core/rest/userTokens';
import { loginSuccess } from '@/core/session/authActions';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { disconnectReasons, getKeysSuccess, socketDisconnect } from '@/features/traffic/trafficState';
import { FCMSetToken } from '@/notifications/push/pushNotificationsState';
import { setUserSatisfactionDialogResponse } from '@/settings/rating/appRatingState';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  await vi.advanceTimersByTimeAsync(0);
});
afterEach(() => run.end());

const tracked = () => run.phone.productAnalytics.track.mock.calls;
const telemetry = () => vi.mocked(run.phone.platform.telemetry, { deep: true });

it('tells of the first launch of an installation, and of the later ones only that they were', async () => {
  const ofStart = () =>
    tracked().flatMap(([name, { device_session_count }]) =>
      /^Application|^First/.test(name) ? [[name, device_session_count]] : [],
    );
  expect(ofStart()).toEqual([
    ['Application Installed', undefined],
    ['First session launched', 1],
    ['Application Opened', undefined],
  ]);
  run = await run.restart();
  await vi.advanceTimersByTimeAsync(0);
  expect(ofStart()).toEqual([['Application Opened', undefined]]);
});

it('knows users by name while they agree, and no more after that or a sign-out', async () => {
  run.store.dispatch(loginSuccess({ ...IDA, first_name: 'Ida' }));
  const choose = async (hasAnalyticsConsent: boolean) => {
    run.store.dispatch(
      updateConsentData({
        hasAcceptedPrivacyPolicy: true,
        hasAnalyticsConsent,
        hasMarketingConsent: false,
        hasBoaterFeedbackConsent: false,
      }),
    );
    await vi.advanceTimersByTimeAsync(0);
  };
  const { identify, reset } = run.phone.productAnalytics;
  const { clearBreadcrumbs } = telemetry().crashReporter;
  const crashUser = () => telemetry().crashReporter.setExtras.mock.lastCall?.[0];
  await choose(true);
  expect(identify).toHaveBeenLastCalledWith(
    'u1',
    expect.objectContaining({ first_name: 'Ida', language: 'en' }),
  );
  expect(crashUser()).toEqual({ userId: 'u1' });
  clearBreadcrumbs.mockClear();
  await choose(false);
  expect(clearBreadcrumbs).toHaveBeenCalled();
  const [id, traits] = identify.mock.lastCall ?? [];
  expect(id).toMatch(/^[\da-f-]{36}$/);
  expect(traits).toMatchObject({ language: 'en', app_identifier: 'orvane-app-native' });
  expect(JSON.stringify(traits)).not.toMatch(/ida/i);
  expect(reset).toHaveBeenCalledOnce();
  expect(crashUser()).toEqual({ userId: '' });

  await choose(true);
  reset.mockClear();
  clearBreadcrumbs.mockClear();
  // The application may end while the phone's push token is being withdrawn.
  run.store.dispatch(FCMSetToken('push'));
  run.answer = () => new Promise(() => {});
  const leaving = run.store.dispatch(forceLogout());
  await vi.advanceTimersByTimeAsync(1000);
  expect(reset).toHaveBeenCalled();
  expect(clearBreadcrumbs).toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(10_000);
  await leaving;
  expect(crashUser()).toEqual({ userId: '' });
  expect(telemetry().firebase.setUserId.mock.lastCall?.[0]).toBe(id);
});

it.each([
  ['brings their record', getUser],
  ['confirms a change of their settings', () => updateUserSettings({ routesHintSeenCount: 3 })],
])('forgets the name of a user who has withdrawn it on another device when the cloud %s', async (_, ask) => {
  const agreeing = (hasAnalyticsConsent: boolean) => ({
    ...IDA,
    user_settings: { userConsentData: { hasAnalyticsConsent } },
  });
  const { reset } = run.phone.productAnalytics;
  run.store.dispatch(loginSuccess(agreeing(true)));
  run.answer = () => [200, agreeing(true)];
  await run.store.dispatch(getUser());
  expect(reset).not.toHaveBeenCalled();
  run.answer = () => [200, agreeing(false)];
  run.store.dispatch(saveUserTokens({ token: 'jwt' }));
  run.phone.setOnline(true);
  run.store.dispatch(ask());
  await vi.advanceTimersByTimeAsync(1000);
  expect(reset).toHaveBeenCalledOnce();
});

it('notes what the users as a whole have and do', () => {
  const noted = () => telemetry().firebase.setUserProperty.mock.calls.splice(0);
  noted();
  run.store.dispatch(postPlace({ title: 'Skerry', flags: 0 }));
  run.store.dispatch(getKeysSuccess({}));
  run.store.dispatch(socketDisconnect(disconnectReasons.ON_ERROR));
  run.store.dispatch(socketDisconnect(disconnectReasons.ON_DISABLE));
  run.store.dispatch(setUserSatisfactionDialogResponse('negative'));
  run.store.dispatch(setScreenConfig({}));
  expect(noted()).toEqual([
    ['Saved places', '1'],
    ['Radar enabled', 'true'],
    ['Radar enabled', 'false'],
    ['User satisfaction dialog response', '"negative"'],
    ['Autoroute enabled', 'false'],
  ]);
});

describe('the trail', () => {
  const trail = () =>
    telemetry().crashReporter.addBreadcrumb.mock.calls.map(([{ type, message }]) => [type, message]);

  const signIn = (hasAnalyticsConsent: boolean) =>
    run.store.dispatch(loginSuccess({ ...IDA, user_settings: { userConsentData: { hasAnalyticsConsent } } }));

  it('tells nothing but what happened of a user who does not want to be known', () => {
    signIn(false);
    telemetry().crashReporter.addBreadcrumb.mockClear();
    run.store.dispatch({ type: 'PLACES/GET_PLACES_SUCCESS', payload: { places: [{ title: 'Skerry' }] } });
    const { message, data } = telemetry().crashReporter.addBreadcrumb.mock.lastCall?.[0] ?? {};
    expect([message, data]).toEqual(['PLACES/GET_PLACES_SUCCESS', {}]);
  });

  it('tells requests and ways between screens from the rest', () => {
    signIn(true);
    telemetry().crashReporter.addBreadcrumb.mockClear();
    run.store.dispatch({ type: 'PLACES/GET_PLACES_REQUEST' });
    run.store.dispatch({ type: 'PLACES/GET_PLACES_SUCCESS' });
    run.store.dispatch({ type: 'Navigation/COMPLETE_TRANSITION' });
    run.store.dispatch({
      type: 'Navigation/NAVIGATE',
      routeName: 'DevicePageScreen',
      from: 'MapWrapperScreen',
    });
    expect(trail()).toEqual([
      ['http', 'PLACES/GET_PLACES_REQUEST'],
      ['default', 'PLACES/GET_PLACES_SUCCESS'],
      ['navigation', 'Navigation/NAVIGATE: From MapWrapperScreen to DevicePageScreen'],
    ]);
  });

  it('ends with the failure that a report is about', () => {
    const reported = () => telemetry().crashReporter.captureException.mock.calls.splice(0).flat();
    reported();
    run.store.dispatch({ type: 'PLACES/POST_PLACE_FAILURE', payload: { error: 'Refused' } });
    run.store.dispatch({ type: 'TRACKS/UPLOAD_FAILURE' });
    const words = 'Ida may not see Holmen';
    run.store.dispatch(getBookmarksFailure(words, { httpStatus: 403, code: 7, message: words }));
    run.store.dispatch({ type: 'TRACKS/FAILURES', payload: { error: 'Counted' } });
    dispatchCatchError('Caught');
    expect(reported()).toEqual(['Refused', 'TRACKS/UPLOAD_FAILURE', { httpStatus: 403, code: 7 }, 'Caught']);
  });
});
