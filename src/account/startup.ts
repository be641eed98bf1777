import { getImportedGPXFile } from '@/content/items/exchange/importedFile';
import { localGuid } from '@/core/ids';
import { setNavigationStackComplete } from '@/core/links/deepLinking';
import { onPermissionPrimed } from '@/core/location/locationState';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { fetchAndActivateRemoteConfig } from '@/core/remoteFlags/fetchRemoteConfig';
import { getUserToken, saveUserTokens } from '@/core/rest/userTokens';
import { getIsLoggedIn, getUserSelectedLanguage } from '@/core/session/accountSelectors';
import { setInstallId } from '@/core/session/authActions';
import { resolveLoginComplete } from '@/core/session/loginComplete';
import { getTokensData } from '@/core/session/tokenStorage';
import { requestUserRefresh } from '@/core/session/userRefresh';
import { getPowerSavingUnit, getUseSystemLanguageValue } from '@/core/settings/selectors';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import type { AppDispatch, AppThunk, RootState } from '@/core/store/types';
import { onSuccessfulAuthenticationAnalyticsDispatch } from '@/core/telemetry/identity';
import { SegmentLifeCycleEvents } from '@/core/telemetry/productAnalytics';
import { dispatchCatchError, segmentTrack } from '@/core/telemetry/reports';
import { setLocale } from '@/i18n/texts';
import { platform } from '@/platform';
import { getAppLaunchCount, increaseAppLaunchCounter } from '@/settings/rating/appRatingState';
import { setNPSLaunchChance } from '@/settings/rating/npsState';
import { initExponea } from './consent/marketingConsent';

/** Brings the tokens back from the device's safe; the store never writes them anywhere else. */
export const checkTokensInSecureStorage = async (state: RootState, dispatch: AppDispatch) => {
  const { token, refreshToken, tokenTimestamp, quarnTokenData } = await getTokensData();
  if (!getUserToken(state) && token) {
    dispatch(
      saveUserTokens({ token, refreshToken, tokenTimestamp, quarnTokenData: quarnTokenData || undefined }),
    );
  }
};

export const setInstallIdIfNotExists = (): AppThunk => (dispatch, getState) => {
  if (!getState().auth.installId) {
    dispatch(setInstallId(localGuid()));
  }
};

/** Whether the screen could be opened: right after a sign-in, the signed-in screens may not stand yet. */
const open = (screen: string) => {
  navigationUtils.navigate(screen);
  return navigationUtils.getCurrentRoute() === screen;
};

/** Starts up whoever is signed in: at launch, or after a fresh sign-in, which leads to a screen. */
export const resetToSignedInAction =
  (isFreshSignIn = true, screen = 'OnboardingScreen'): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const isOpen = isFreshSignIn && open(screen);
    if (!isFreshSignIn) {
      requestUserRefresh();
    }
    // The first screen waits for both, and on a half-dead line each of them takes as long as it may.
    await Promise.all([dispatch(fetchAndActivateRemoteConfig()), initExponea()]);
    onSuccessfulAuthenticationAnalyticsDispatch();
    if (platform().device.os === 'ios') {
      dispatch(onPermissionPrimed());
    }
    if (isFreshSignIn && !isOpen) {
      open(screen);
    }
    resolveLoginComplete();
    dispatch(setNavigationStackComplete());
  };

export const resetToSignedOutAction = (): AppThunk<Promise<void>> => async (dispatch) => {
  await dispatch(fetchAndActivateRemoteConfig());
  dispatch(setNavigationStackComplete());
};

/** Prepares the signed-in or the signed-out flow of a launch. */
export const initializeAuthOnStartup = async (state: RootState, dispatch: AppDispatch) => {
  const isLoggedIn = getIsLoggedIn(state);
  dispatch(setInstallIdIfNotExists());
  if (!getUseSystemLanguageValue(state)) {
    // Later, it would draw all screens anew.
    await setLocale(getUserSelectedLanguage(state)).catch(dispatchCatchError);
  }
  await dispatch(isLoggedIn ? resetToSignedInAction(false) : resetToSignedOutAction());
  if (isLoggedIn && getPowerSavingUnit(state) === 'extreme') {
    dispatch(updateUserSettings({ powerSavingUnit: 'extra' }));
  }
  if (getAppLaunchCount(state) < 1) {
    segmentTrack(SegmentLifeCycleEvents.ApplicationInstalled);
  }
  dispatch(increaseAppLaunchCounter());
  dispatch(setNPSLaunchChance(Math.round(Math.random() * 100) / 100));
  segmentTrack(SegmentLifeCycleEvents.ApplicationOpened);
  if (isLoggedIn && platform().device.os === 'android') {
    dispatch(getImportedGPXFile());
  }
};
