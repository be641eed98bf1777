import { all, call, put, select, take, takeLatest } from 'typed-redux-saga';
import { getIsLoggedIn, getUserData } from '@/account/accountSelectors';
import { setUserCountry } from '@/account/authActions';
import { setLanguage } from '@/account/language';
import { loginComplete } from '@/account/loginComplete';
import { brandedOnBoardingSaga } from '@/account/onboarding/brandedOnBoardingSaga';
import { signOnAgain } from '@/account/signOnAttempt';
import { forceLogout } from '@/account/signOut';
import { storeTokensData } from '@/account/tokenStorage';
import { refreshTelvarTokenListener } from '@/map/engine/engineEvents';
import { initializeMap } from '@/map/engine/telvarSaga';
import { platform } from '@/platform';
import { IS_TEST_BUILD } from '../buildSettings';
import { devError } from '../liveLog/developmentLog';
import { getUserQuarnData, refreshUserQuarnTokenSuccess, saveUserTokens } from '../rest/userTokens';
import { getDeviceCountryCode, getDeviceLanguage } from '../settings/deviceLocale';
import { getUserSettings } from '../settings/selectors';
import { store } from '../store/holder';
import { t } from '../texts';
import { languageChange } from './languages';
import { SESSION_STARTS } from './sessionStarts';

/** Work that follows every sign-in, and every launch with somebody signed in. */
export function* sessionStartedSaga() {
  yield* takeLatest(SESSION_STARTS, sessionStartedWorker);
  yield* takeLatest(refreshUserQuarnTokenSuccess.match, refreshQuarnTokenInKeyChain);
}

function* sessionStartedWorker() {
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
      call(manageLanguages),
      call(brandedOnBoardingSaga),
      call(handleQuarnMigration),
      call(initializeMap),
    ]);
  } catch (error) {
    // One task that fails would end all the others with it.
    devError('The work at the start of the session failed', error);
  }
}

function* manageLanguages() {
  yield* call(loginComplete);
  const change = languageChange(yield* select(getUserSettings), getDeviceLanguage());
  if (change) {
    const { selectedLanguage, systemLanguage } = change;
    yield* call(() => store().dispatch(setLanguage(selectedLanguage, false, { systemLanguage })));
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
