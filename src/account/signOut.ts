import { resetSorting } from '@/content/items/sorting/sortingActions';
import { closeLocationService } from '@/content/location/closeLocationService';
import { onUserSignOut } from '@/content/purge';
import { forgetWaitingPhotos } from '@/content/tracks/uploadPhotos';
import { getConnectivity } from '@/core/deviceState/connectivity';
import { resetOutboxState } from '@/core/outbox/outboxActions';
import { changeRule, isOnlyHere, itemLists, itemsIn } from '@/core/outbox/outboxKinds';
import { persistence } from '@/core/persistence/holder';
import { clearUserTokens } from '@/core/rest/userTokens';
import { getUserData } from '@/core/session/accountSelectors';
import { logoutSuccess, wipeUserData } from '@/core/session/authActions';
import { expectNextLogin } from '@/core/session/loginComplete';
import { clearTokensData } from '@/core/session/tokenStorage';
import type { User } from '@/core/session/user';
import type { AppThunk, RootState } from '@/core/store/types';
import { forgetAnalyticsUser } from '@/core/telemetry/identity';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { t } from '@/i18n/texts';
import { withTimeout } from '@/measures/time';
import { cancelAllLocalNotifications } from '@/notifications/localNotification';
import { getFCMToken } from '@/notifications/push/pushNotificationsState';
import { withdrawPhone } from '@/notifications/push/pushRegistration';
import { logoutFailure } from '@/ui/dialogs/notices';
import { question } from '@/ui/dialogs/question';
import { hideModal } from '@/ui/modals/modalsState';
import { resetToSignedOutAction } from './startup';

/** Nobody is kept signed in by a network that is half dead. */
const LONGEST_WITHDRAWAL = 5000;

/** The local part of every sign-out: the user's lists and what waits for the cloud are dropped. */
export const logout =
  (user: User | undefined): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const pushToken = getFCMToken(getState());
    expectNextLogin();
    dispatch(forgetWaitingPhotos());
    dispatch(onUserSignOut());
    dispatch(logoutSuccess(user));
    // Now too, or the next user's events would go out under this one's name if the application ended meanwhile.
    forgetAnalyticsUser();
    // At once: whoever has the phone next must not find this user's places, even if the application ends now. A full
    // disk must not stop a sign-out; the usual write follows, and tells the user.
    await persistence()
      .writeNow()
      .catch(() => {});
    cancelAllLocalNotifications();
    // Now, because only this user's tokens can withdraw it.
    await withTimeout(dispatch(withdrawPhone(pushToken)), LONGEST_WITHDRAWAL).catch(() => {});
    dispatch(resetSorting());
    dispatch(resetOutboxState());
  };

/** Signs out without questions. */
export const forceLogout = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  // Its buttons would act for somebody who has left. At once: what follows may take seconds on a weak link.
  dispatch(hideModal());
  // An application that ends in the middle of this must not start signed in.
  await clearTokensData().catch(dispatchCatchError);
  await dispatch(resetToSignedOutAction());
  await dispatch(logout(getUserData(getState())));
  // Once more, now that no refresh finds a session any more to store its tokens for.
  dispatch(clearUserTokens());
  // What can't be removed opens nothing: a token without a user signs nobody in.
  await clearTokensData().catch(dispatchCatchError);
  dispatch(wipeUserData());
  forgetAnalyticsUser();
};

/** Whether something waits that a person has done, and not the application for itself. */
export const hasUnsentItems = (state: RootState) =>
  state.offline.outbox.some((change) => !changeRule(change.type).isOwnCount?.(change)) ||
  itemLists().some(({ name }) => itemsIn(state, name).some((item) => isOnlyHere(item) && !item.deleted));

/**
 * Whether the user agrees to a sign-out. What still waits for the cloud leaves with them, and so does a recording or an
 * anchor alarm: they may rather wait a little.
 */
export const mayLeave = (): AppThunk<Promise<boolean>> => async (dispatch, getState) =>
  (!hasUnsentItems(getState()) || (await question(t('log_out'), t('unsent_changes_lost'), t('log_out')))) &&
  new Promise<boolean>((answer) => {
    dispatch(
      closeLocationService(
        () => answer(true),
        false,
        () => answer(false),
      ),
    );
  });

/** Signs out when the user asks for it. That needs the network: what waits for the cloud would be lost. */
export const logoutAndNavigateToSplash = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  if (!getConnectivity(getState()).isInternetReachable) {
    logoutFailure();
    return;
  }
  if (await dispatch(mayLeave())) {
    await dispatch(forceLogout());
  }
};
