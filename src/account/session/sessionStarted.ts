import type { Action } from '@reduxjs/toolkit';
import { all, call, put, select, take } from 'typed-redux-saga';
import { refreshTelvarTokenListener } from '@/chart/engine/engineEvents';
import { initializeMap } from '@/chart/engine/telvarSaga';
import { IS_TEST_BUILD } from '@/core/config/buildSettings';
import { devError } from '@/core/liveLog/developmentLog';
import { getUserQuarnData, refreshUserQuarnTokenSuccess, saveUserTokens } from '@/core/rest/userTokens';
import { getIsLoggedIn, getUserData } from '@/core/session/accountSelectors';
import { getUserSuccess, setUserCountry } from '@/core/session/authActions';
import { loginComplete } from '@/core/session/loginComplete';
import { isSignIn, SESSION_STARTS } from '@/core/session/sessionStarts';
import { storeTokensData } from '@/core/session/tokenStorage';
import { getDeviceCountryCode, getDeviceLanguage } from '@/core/settings/deviceLocale';
import { getUserSettings } from '@/core/settings/selectors';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import { store } from '@/core/store/holder';
import { takeLatest } from '@/core/tasks/guarded';
import { resetRecentDocs } from '@/devices/registry/deviceActions';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { languageChange } from '../language';
import { brandedOnBoardingSaga } from '../onboarding/brandedOnBoarding';
import { forceLogout } from '../signOut';
import { signOnAgain } from '../singleSignOn';

/** Work that follows every sign-in, and every launch with somebody signed in. */
export function* sessionStartedSaga() {
  yield* takeLatest(SESSION_STARTS, sessionStartedWorker);
  yield* takeLatest(refreshUserQuarnTokenSuccess.match, refreshQuarnTokenInKeyChain);
}

function* sessionStartedWorker(start: Action) {
  try {
    // Nothing slow may stand before the wait: the tokens come right after the action that started this.
    yield* put(setUserCountry(getDeviceCountryCode()));
    yield* take(saveUserTokens.match);
    if (!(yield* select(getIsLoggedIn))) {
      return;
    }
    const accountTokens = yield* select(getUserQuarnData);
    // Sign-ins by e-mail link and social network have no such record, and need none.
    if (accountTokens && !accountTokens.quarnRefreshToken && !IS_TEST_BUILD) {
      yield* call(loginComplete);
      yield* call(() => store().dispatch(forceLogout()));
      return;
    }
    yield* call(() => store().dispatch(refreshTelvarTokenListener()));
    yield* all([
      call(manageLanguages, isSignIn(start)),
      call(brandedOnBoardingSaga),
      call(handleQuarnMigration),
      call(initializeMap),
    ]);
  } catch (error) {
    // One task that fails would end all the others with it.
    devError('The work at the start of the session failed', error);
  }
}

/**
 * Notes with the account which language the phone has brought along. It is spoken without that. After a launch that waits for
 * the account's record: another device may have chosen one since this phone last heard of it, which would be undone.
 */
function* manageLanguages(isAccountNew: boolean) {
  yield* all([call(loginComplete), ...(isAccountNew ? [] : [take(getUserSuccess.match)])]);
  const change = languageChange(yield* select(getUserSettings), getDeviceLanguage());
  if (change) {
    store().dispatch(updateUserSettings({ ...change }));
    yield* put(resetRecentDocs());
  }
}

/** Accounts of the time before the account service are asked to sign in through it, at every start. */
function* handleQuarnMigration() {
  yield* call(loginComplete);
  const user = yield* select(getUserData);
  if (user?.sso_migrated || IS_TEST_BUILD) {
    return;
  }
  platform().showAlert({
    title: t('quarn_migration_notification_title'),
    message: t('quarn_migration_notification_message'),
    cancelable: false,
    buttons: [
      { text: t('not_now'), style: 'cancel' },
      { text: t('ok'), onPress: () => store().dispatch(signOnAgain()) },
    ],
  });
}

function* refreshQuarnTokenInKeyChain({ payload }: ReturnType<typeof refreshUserQuarnTokenSuccess>) {
  try {
    const current = yield* select(getUserQuarnData);
    yield* call(storeTokensData, { quarnTokenData: { ...current, ...payload } });
  } catch (error) {
    devError('The account tokens could not be stored', error);
  }
}
