/*
 * Runs the application against a simulated phone and account service and checks which token
 * requests go out, under whose bearer, and what the store holds afterwards. Before each test Ida
 * signs in, which registers "this-phone". The tests then change the phone's token, sign users out
 * and in, or swap answerToken to make the service refuse, delay or stay silent. Time is simulated,
 * so waits of many seconds pass at once, but promises that hang on a timer need the clock to be
 * moved.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { forceLogout } from '@/account/signOut';
import { loginWithQuarnEmail } from '@/account/singleSignOn';
import { bodyOf, IDA, jwt, letSignOn, sentTo, serviceOf } from '@/account/testing/account';
import { type CloudAnswer, Run, type SentRequest } from '@/app/testing/run';
import { refreshUserQuarnTokenSuccess, saveUserTokens } from '@/core/rest/userTokens';
import { loginFacebookSuccess, signupFacebookSuccess, signupSuccess } from '@/core/session/authActions';
import type { User } from '@/core/session/user';
import { NOTIFICATIONS_TYPE, updateNotificationsSettings } from './notificationSettings';
import {
  getAreRemoteNotificationsEnabled,
  getFCMToken,
  getFCMTokenIsLoading,
} from './pushNotificationsState';

const TOKEN = '/notifications/v2/token';
const OLA: User = { ...IDA, _id: 'u2', email: 'ola@example.com', quarn_id: 'q2' };

let run: Run;
/** What the account service says to a token. */
let answerToken: (request: SentRequest) => CloudAnswer | Promise<CloudAnswer>;
/**
 * Moves the clock by a second, which also lets pending promises run.
 */
const settled = () => vi.advanceTimersByTimeAsync(1000);

const signIn = async (user: User, accessToken: string) => {
  const ofUser = serviceOf(user);
  // answerToken is looked up at each request, so a test can replace it after the sign-in.
  run.answer = (request) => (request.address.endsWith(TOKEN) ? answerToken(request) : ofUser(request));
  letSignOn(run, { sub: user.quarn_id });
  // Kept before it is replaced, since the new function calls the old one. The access token put
  // over its result shows in the Authorization header whose request it was.
  const authorize = run.phone.platform.signOn.authorize;
  run.phone.platform.signOn.authorize = async (...given) => ({ ...(await authorize(...given)), accessToken });
  await run.store.dispatch(loginWithQuarnEmail(user.email ?? ''));
  await settled();
};
/**
 * Each token request as method, bearer and token, in the order of sending. The first is Ida's
 * registration from beforeEach, hence the slice(1) in several tests.
 */
const said = () =>
  sentTo(run, TOKEN).map(({ method, headers, ...request }) => [
    method,
    headers?.Authorization,
    bodyOf({ ...request, method, headers }).token,
  ]);

beforeEach(async () => {
  answerToken = () => [200, {}];
  run = await Run.start();
  run.phone.setOnline(true);
  await signIn(IDA, 'of-ida');
});
afterEach(() => run.end());

it('registers the phone for whoever signs in, and no more than once', async () => {
  expect(said()).toEqual([['POST', 'Bearer of-ida', 'this-phone']]);
  expect(getAreRemoteNotificationsEnabled(run.state)).toBe(true);
  // The phone reports the token already noted, so getFCMPermission sends nothing.
  run.phone.heard.pushToken.tell();
  await settled();
  expect(said()).toHaveLength(1);

  run.phone.scripted.pushToken = 'another';
  run.phone.heard.pushToken.tell();
  await settled();
  expect(said().slice(1)).toEqual([
    ['DELETE', 'Bearer of-ida', 'this-phone'],
    ['POST', 'Bearer of-ida', 'another'],
  ]);
});

it.each([signupSuccess, signupFacebookSuccess, loginFacebookSuccess])(
  'registers it on every other way in, too: %s',
  async (signedIn) => {
    await run.store.dispatch(forceLogout());
    // Drops the requests of Ida's registration and sign-out, so that only the new user's are
    // counted.
    run.sent.length = 0;
    run.store.dispatch(signedIn(OLA));
    // These ways in bring no account access token here, so ownerOf falls back to the user token
    // saved by this line.
    run.store.dispatch(saveUserTokens({ token: 'of-ola' }));
    await settled();
    expect(said()).toEqual([['POST', 'Bearer of-ola', 'this-phone']]);
  },
);

it.each<[string, CloudAnswer | undefined]>([
  ['was withdrawn', [200, {}]],
  ['could not be withdrawn', [500, {}]],
  ['could not be withdrawn in time', undefined],
])('registers it for the next user, too, after that of the one before %s', async (_how, answer) => {
  // Does nothing unless the withdrawal is left open; then it becomes the means to answer it later.
  let answerLate = (_answer: CloudAnswer) => {};
  answerToken = ({ method }) =>
    method === 'POST'
      ? [200, {}]
      : (answer ??
        new Promise((resolve) => {
          answerLate = resolve;
        }));
  // Not awaited yet: the clock moves only in the next line, and a sign-out that waits for a timer
  // would hang. It has to end within six seconds even while the withdrawal is unanswered.
  const left = run.store.dispatch(forceLogout());
  await vi.advanceTimersByTimeAsync(6000);
  await left;
  expect(getFCMToken(run.state)).toBeUndefined();
  await signIn(OLA, 'of-ola');
  // The late answer to Ida's withdrawal arrives when Ola is registered, and must not clear the
  // token noted for her.
  answerLate([200, {}]);
  await settled();
  expect(said().slice(1)).toEqual([
    ['DELETE', 'Bearer of-ida', 'this-phone'],
    ['POST', 'Bearer of-ola', 'this-phone'],
  ]);
  expect(getFCMToken(run.state)).toBe('this-phone');
});

it('withdraws a registration that ends only after its user has left', async () => {
  run.phone.scripted.pushToken = 'another';
  let register = (_answer: CloudAnswer) => {};
  answerToken = ({ method }) =>
    method === 'DELETE'
      ? [200, {}]
      : new Promise((resolve) => {
          register = resolve;
        });
  run.phone.heard.pushToken.tell();
  await settled();
  // The POST for "another" is still open, so the store doesn't know that token and the sign-out
  // can't withdraw it.
  await run.store.dispatch(forceLogout());
  register([200, {}]);
  await settled();
  // putPushNotificationsToken finds the user changed and withdraws the token with the bearer it
  // took before the request, though Ida is gone.
  expect(said().at(-1)).toEqual(['DELETE', 'Bearer of-ida', 'another']);
  expect(getFCMToken(run.state)).toBeUndefined();
});

it('lets no message of a user reach the phone after them, also when the answer to its registration was lost', async () => {
  answerToken = () => [502, {}];
  await run.store.dispatch(forceLogout());
  await signIn(OLA, 'of-ola');
  expect(getFCMToken(run.state)).toBeUndefined();
  // The sign-out before has already called it; clearing the count leaves just the next one.
  const unregister = vi.mocked(run.phone.platform.notifications.unregisterForMessages).mockClear();
  await run.store.dispatch(forceLogout());
  expect(unregister).toHaveBeenCalledOnce();
});

it('asks once for a fresh account token when the old one has run out', async () => {
  run.store.dispatch(refreshUserQuarnTokenSuccess('run-out', 'refresh', '2020-01-01T00:00:00Z'));
  run.phone.platform.signOn.refresh = async () => ({
    accessToken: 'fresh',
    refreshToken: 'next',
    accessTokenExpirationDate: '2040-01-01T00:00:00Z',
  });
  // Even the fresh token is refused. callPushNotificationToken renews once and then gives up, so
  // the requests must not go on without end.
  answerToken = () => [401, {}];
  run.answer = (request) =>
    request.address.endsWith(TOKEN)
      ? answerToken(request)
      : [200, { access_token: jwt({}), refresh_token: 'r' }];
  run.store.dispatch(updateNotificationsSettings('0', NOTIFICATIONS_TYPE.REMOTE));
  await vi.advanceTimersByTimeAsync(20_000);
  const bearers = said().map(([, bearer]) => bearer);
  expect(new Set(bearers)).toEqual(new Set(['Bearer of-ida', 'Bearer run-out', 'Bearer fresh']));
  expect(bearers.filter((bearer) => bearer === 'Bearer fresh').length).toBeLessThan(3);
  // The withdrawal failed, so the token stays noted and a later attempt can still withdraw it.
  expect(getFCMToken(run.state)).toBe('this-phone');
  expect(getFCMTokenIsLoading(run.state)).toBe(false);
});

it.each<[string, () => Promise<string>]>([
  ['fails', () => Promise.reject(new Error('No service'))],
  ['never comes', () => new Promise(() => {})],
])('says so, and leaves the settings unlocked, when the token %s', async (_how, register) => {
  run.store.dispatch(updateNotificationsSettings('0', NOTIFICATIONS_TYPE.REMOTE));
  await settled();
  vi.mocked(run.phone.platform.notifications.registerForMessages).mockImplementationOnce(register);
  run.store.dispatch(updateNotificationsSettings('1', NOTIFICATIONS_TYPE.REMOTE));
  expect(getFCMTokenIsLoading(run.state)).toBe(true);
  // Longer than the 15 seconds that getFCMPermission waits for a token, so the case that never
  // comes ends as a failure, too.
  await vi.advanceTimersByTimeAsync(20_000);
  expect(getFCMTokenIsLoading(run.state)).toBe(false);
  expect(run.phone.alerts).toHaveLength(1);
});

it.each<[string, string]>([
  ['off', '0'],
  ['on', '1'],
])('says when messages from afar could not be turned %s', async (_what, value) => {
  // Ida's remote notifications are on from the start, so the "on" case first turns them off, while
  // the service still answers well.
  if (value === '1') {
    run.store.dispatch(updateNotificationsSettings('0', NOTIFICATIONS_TYPE.REMOTE));
    await settled();
  }
  answerToken = () => [500, {}];
  run.store.dispatch(updateNotificationsSettings(value, NOTIFICATIONS_TYPE.REMOTE));
  await settled();
  expect(run.phone.alerts.map(({ message }) => message)).toEqual([expect.stringContaining('went wrong')]);
  // A failed change leaves things as they were: with "0" the token stays and they are still on,
  // with "1" none is noted and they are still off.
  expect(getAreRemoteNotificationsEnabled(run.state)).toBe(value === '0');
});

it('leaves the settings unlocked after a kill in the middle of a registration', async () => {
  run.store.dispatch(updateNotificationsSettings('0', NOTIFICATIONS_TYPE.REMOTE));
  await settled();
  // No answer comes, so the loading flag is still up when the application is restarted.
  answerToken = () => new Promise(() => {});
  run.store.dispatch(updateNotificationsSettings('1', NOTIFICATIONS_TYPE.REMOTE));
  await settled();
  expect(getFCMTokenIsLoading(run.state)).toBe(true);
  // Assigned to run so that the checks below, and afterEach, use the restarted application.
  run = await run.restart();
  await settled();
  expect(getFCMTokenIsLoading(run.state)).toBe(false);
});
