import { getUserConsentData, getUserData } from '@/account/accountSelectors';
import { ANALYTICS_NAMES } from '@/app/config';
import { store } from '@/app/store/holder';
import { platform } from '@/platform';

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
