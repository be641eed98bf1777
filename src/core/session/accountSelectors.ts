import { createSelector } from '@reduxjs/toolkit';
import { type AvailableLanguage, AvailableLanguages } from '@/i18n/texts';
import { getRemoteScreenConfig } from '../remoteFlags/remoteFlags';
import { getUserQuarnData, getUserToken } from '../rest/userTokens';
import { InitialMessages, type StoredUserSettings } from '../settings/userSettings';
import type { RootState } from '../store/types';

/** What the server grants to single accounts. */
export const SERVER_FEATURE_DEFINITIONS = {
  BETA: 'FEATURES/SERVER/BETA',
  AIS_BETA: 'FEATURES/SERVER/BETA/AIS',
  AUTO_ROUTE: 'FEATURES/SERVER/BETA/AUTO_ROUTE',
} as const;

export const getAuth = (state: RootState) => state.auth;
export const getUserData = (state: RootState) => state.auth.user;
export const getUserId = (state: RootState) => getUserData(state)?._id;
export const getIsLoggedIn = (state: RootState) => Boolean(getUserToken(state) && getUserData(state)?._id);
export const getUserEmail = (state: RootState) => getUserData(state)?.email;
export const getUserCountry = (state: RootState) => state.auth.userCountry;
export const getIsAuthDataLoading = (state: RootState) => state.auth.isLoading;

const isTrueText = (text: string | undefined) => {
  try {
    return JSON.parse(text ?? 'false') === true;
  } catch {
    return false;
  }
};

/** Whether the account can sign in with a password. */
export const getHaveAccountPassword = (state: RootState): boolean => {
  const user = getUserData(state);
  if (user?.sso_migrated === true) {
    return isTrueText(getUserQuarnData(state)?.has_brand_account);
  }
  return (user?.login_options ?? state.auth.loginTypesAvailable).includes('password');
};

export const getIsAutoRouteAvailable = (state: RootState) =>
  getUserData(state)?.user_features_active?.includes(SERVER_FEATURE_DEFINITIONS.AUTO_ROUTE) ?? false;

export const getIsHideContactSupportEnabled = createSelector(
  getRemoteScreenConfig,
  (config) => config.hide_contact_support === 'enabled',
);

/** Settings as stored, without defaults. */
const stored = <Key extends keyof StoredUserSettings>(key: Key) => {
  const read = (state: RootState): StoredUserSettings[Key] | undefined =>
    getUserData(state)?.user_settings?.[key];
  return read;
};

export const getUserConsentData = stored('userConsentData');
/** Whether what is told to the makers may say who the user is, and what is theirs. */
export const getMayNameUser = (state: RootState) => getUserConsentData(state)?.hasAnalyticsConsent === true;
export const getUserSelectedLanguage = (state: RootState): AvailableLanguage =>
  stored('selectedLanguage')(state) || AvailableLanguages.en;
export const getUserSessionCount = stored('sessionCount');
export const getSavedRoutesCount = stored('routesSavedCount');
export const getRoutesHintSeenCount = stored('routesHintSeenCount');
export const getBrandedOnBoardingSeenCount = stored('brandedOnBoardingSeenCount');
export const getLandingModalSeenCount = stored('landingModalSeenCount');
export const getbottomsheetModalViewed = (state: RootState) =>
  Boolean(stored('bottomsheetModalViewed')(state));
export const getDisclaimerWasShown = stored('autoRouteDisclaimerWasShown');
export const getWeatherPreferencesWasSet = stored('weatherPreferencesWasSet');
export const getWeatherVisitsCount = stored('weatherVisitsCount');
export const getWeatherBannerDismissed = stored('weatherBannerDismissed');
export const getOverlayHintSeenCount = stored('weatherOverlayHintSeenCount');
export const getVerticalUnitsSetting = stored('verticalUnits');
export const getAlertTriggerRadius = (state: RootState) => stored('anchorAlertSettings')(state)?.whenToAlert;
export const getMapColor = stored('mapColors');
export const getEncOnly = stored('encOnly');

const NONE: Record<string, boolean> = {};
export const getInitialMessagesDisplayed = (state: RootState) =>
  stored('initial_messages_displayed')(state) ?? NONE;
export const getRussianChartMessageDisplayed = (state: RootState) =>
  getInitialMessagesDisplayed(state)[InitialMessages.RussianCharts] ?? false;
