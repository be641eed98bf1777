import { platform } from '@/platform';
import { randomUuid } from '@/platform/randomUuid';
import { ANALYTICS_NAMES } from '../config';
import { NATIVE_APP_IDENTIFIER } from '../config/edition';
import { getMayNameUser, getUserId } from '../session/accountSelectors';
import { perRun, store } from '../store/holder';
import { initSentry, setSentryUserContext } from './crashReports';
import { getAnalyticsInstance } from './productAnalytics';
import { analyticsException } from './reports';

const ANONYMOUS_ID = 'custom_analytics_anonymous_id';

const readOrMakeId = async () => {
  const { keyValue } = platform();
  const known = await keyValue.get(ANONYMOUS_ID);
  if (known) {
    return known;
  }
  const made = randomUuid();
  await keyValue.set(ANONYMOUS_ID, made);
  return made;
};

const anonymous = perRun<{ id?: Promise<string> }>(() => ({}));

/** Stands for this installation wherever the user isn't named. Who asks while it is being made gets the same one. */
export const getAnonymousId = (): Promise<string> => {
  const known = anonymous();
  known.id ??= readOrMakeId().catch((failure) => {
    known.id = undefined;
    throw failure;
  });
  return known.id;
};

/** Tells who the user is, or by an empty id that they want to stay unknown. */
export const analyticsIdentify = async (userId: string, traits: Record<string, unknown>) => {
  // First: a storage that fails must not leave the name of somebody who has just withdrawn it in the crash reports.
  initSentry(Boolean(userId));
  setSentryUserContext({ userId });
  const id = userId || (await getAnonymousId());
  getAnalyticsInstance()?.identify(id, { ...traits, app_identifier: NATIVE_APP_IDENTIFIER });
};

const setUserId = (id: string) => {
  const { firebase, appCenter } = platform().telemetry;
  firebase.setUserId(id);
  appCenter.setUserId(id);
};

/** Events of use go out under the account's id when its owner allows that, else under the anonymous one. */
export const onSuccessfulAuthenticationAnalyticsDispatch = async () => {
  const state = store().getState();
  try {
    setUserId((getMayNameUser(state) && getUserId(state)) || (await getAnonymousId()));
  } catch (failure) {
    analyticsException(failure);
  }
};

/** After a sign-out, or when the user doesn't want to be known any more. */
export const forgetAnalyticsUser = async () => {
  getAnalyticsInstance()?.reset();
  initSentry(false);
  setSentryUserContext({ userId: '' });
  await getAnonymousId().then(setUserId, analyticsException);
};

/** The network through which people sign in hears that somebody did. */
export const onLoginAnalyticsDispatch = () =>
  platform().socialNetwork.logEvent(ANALYTICS_NAMES.FACEBOOK.EVENTS.LOGIN);
export const onSignupAnalyticsDispatch = () =>
  platform().socialNetwork.logEvent(ANALYTICS_NAMES.FACEBOOK.EVENTS.REGISTER);
