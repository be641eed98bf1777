import { platform } from '@/platform';
import { ANALYTICS_NAMES } from '../config';
import { getUserConsentData, getUserData } from '../session/accountSelectors';
import { store } from '../store/holder';

/** Events of use go out under the account's id when there is one and its owner allows that, else under none. */
export const onSuccessfulAuthenticationAnalyticsDispatch = () => {
  const state = store().getState();
  const isAllowed = getUserConsentData(state)?.hasAnalyticsConsent === true;
  platform().telemetry.identify((isAllowed && getUserData(state)?._id) || null);
};

export const forgetAnalyticsUser = () => platform().telemetry.identify(null);

/** The network through which people sign in hears that somebody did. */
export const onLoginAnalyticsDispatch = () =>
  platform().socialNetwork.logEvent(ANALYTICS_NAMES.FACEBOOK.EVENTS.LOGIN);
export const onSignupAnalyticsDispatch = () =>
  platform().socialNetwork.logEvent(ANALYTICS_NAMES.FACEBOOK.EVENTS.REGISTER);
