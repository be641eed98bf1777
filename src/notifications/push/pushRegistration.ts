import { PRODUCTION_QUARN_CONFIG } from '@/core/config/edition';
import { devWarn } from '@/core/liveLog/developmentLog';
import { API, HTTP_METHODS, httpStatusOf, networkRequest } from '@/core/rest';
import { getUserQuarnData, getUserToken } from '@/core/rest/userTokens';
import { freshAccountToken } from '@/core/session/accountToken';
import { rememberUser } from '@/core/session/rememberUser';
import type { AppThunk, RootState } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { withTimeout } from '@/measures/time';
import { platform } from '@/platform';
import { tellRequestFailure } from '@/ui/dialogs/notices';
import {
  FCMClearNotifications,
  FCMPermissionDeclined,
  FCMPermissionGranted,
  FCMSetToken,
  FCMSetTokenRequestLoading,
  getAreRemoteNotificationsEnabled,
  getFCMToken,
} from './pushNotificationsState';

/** Whose phone it is. Taken before a request, because the next user may be there when it ends. */
const ownerOf = (state: RootState) => ({
  account: getUserQuarnData(state),
  bearer: getUserQuarnData(state)?.quarnAccessToken || getUserToken(state),
});
type Owner = ReturnType<typeof ownerOf>;

/** Without internet an iPhone doesn't answer at all, and the settings would stay locked. */
const LONGEST_WAIT_FOR_TOKEN = 15_000;

/** A fresh token of the same account, if there is one to be had. */
const renewBearer =
  ({ account, bearer }: Owner): AppThunk<Promise<string | undefined>> =>
  async (dispatch, getState) => {
    const isTheirs = () => account?.sub !== undefined && getUserQuarnData(getState())?.sub === account.sub;
    const current = () => (isTheirs() ? getUserQuarnData(getState())?.quarnAccessToken : undefined);
    if (current() === bearer) {
      await dispatch(freshAccountToken(bearer));
    }
    return current() === bearer ? undefined : current();
  };

/** Tells the account service that messages for this user reach the phone by this token, or no longer do. */
const callPushNotificationToken =
  (method: 'POST' | 'DELETE', token: string, owner: Owner): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const send = (bearer: string) =>
      networkRequest(`${API.API_LIST.QUARN_REST}/notifications/v2/token`, method, {
        token: bearer,
        bearer: true,
        body: { token, clientId: PRODUCTION_QUARN_CONFIG.clientId },
      });
    try {
      await send(owner.bearer);
    } catch (error) {
      const renewed = httpStatusOf(error) === 401 && (await dispatch(renewBearer(owner)));
      if (!renewed) {
        throw error;
      }
      await send(renewed);
    }
  };

const recordPermission = (isGranted: boolean) =>
  isGranted ? FCMPermissionGranted() : FCMPermissionDeclined();

type OnFailure = (error: unknown) => void;

const putPushNotificationsToken =
  (token: string, onFailure?: OnFailure): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const owner = ownerOf(getState());
    const isSameUser = rememberUser(getState);
    dispatch(FCMSetTokenRequestLoading(true));
    try {
      await dispatch(callPushNotificationToken(HTTP_METHODS.POST, token, owner));
      if (isSameUser()) {
        dispatch(FCMSetToken(token));
      } else {
        // Their sign-out had nothing to withdraw yet.
        await dispatch(callPushNotificationToken(HTTP_METHODS.DELETE, token, owner));
      }
    } catch (error) {
      dispatchCatchError(error);
      onFailure?.(error);
    }
  };

/** Registers the phone for messages to this user, and asks whether they may be shown. Never fails. */
export const getFCMPermission =
  (onFailure?: OnFailure): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { notifications } = platform();
    const isSameUser = rememberUser(getState);
    try {
      const token = await withTimeout(notifications.registerForMessages(), LONGEST_WAIT_FOR_TOKEN);
      const known = getFCMToken(getState());
      if (token !== known && isSameUser()) {
        if (known) {
          const withdrawal = callPushNotificationToken(HTTP_METHODS.DELETE, known, ownerOf(getState()));
          dispatch(withdrawal).catch(dispatchCatchError);
        }
        const registration = dispatch(putPushNotificationsToken(token, onFailure));
        dispatch(recordPermission(await notifications.requestPermission()));
        await registration;
      }
    } catch (error) {
      devWarn('Firebase - Device not registered for pushes: ', error);
      dispatch(FCMPermissionDeclined());
      onFailure?.(error);
    }
    // Whatever came of it: the settings are locked meanwhile.
    dispatch(FCMSetTokenRequestLoading(false));
  };

/** Keeps the registration current, and begins one where that is wanted. */
export const configureFirebase =
  (isWanted = false): AppThunk =>
  (dispatch, getState) => {
    if (isWanted || getAreRemoteNotificationsEnabled(getState())) {
      dispatch(getFCMPermission());
    }
  };

/** Messages from afar are turned off. Never fails; a token that could not be withdrawn stays noted. */
export const unregisterFirebase = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const { notifications } = platform();
  const token = getFCMToken(getState());
  const isSameUser = rememberUser(getState);
  dispatch(FCMSetTokenRequestLoading(true));
  try {
    await notifications.unregisterForMessages();
    if (token) {
      await dispatch(callPushNotificationToken(HTTP_METHODS.DELETE, token, ownerOf(getState())));
    }
    if (isSameUser()) {
      dispatch(FCMSetToken());
      dispatch(FCMClearNotifications());
      dispatch(recordPermission(await notifications.requestPermission()));
    }
  } catch (error) {
    dispatchCatchError(error);
    tellRequestFailure(error);
  }
  dispatch(FCMSetTokenRequestLoading(false));
};

/**
 * At a sign-out, while the leaving user's own tokens are there. Each half is tried, whatever comes of the other. The phone
 * gives up its token also where none is noted: the answer to a registration may have been lost.
 */
export const withdrawPhone =
  (token?: string): AppThunk<Promise<unknown>> =>
  (dispatch, getState) =>
    Promise.all([
      token &&
        dispatch(callPushNotificationToken(HTTP_METHODS.DELETE, token, ownerOf(getState()))).catch(
          dispatchCatchError,
        ),
      platform().notifications.unregisterForMessages().catch(dispatchCatchError),
    ]);

/** The user may have changed it in the system's settings. */
export const setRemoteNotificationsEnabled = (): AppThunk<Promise<void>> => async (dispatch) => {
  dispatch(recordPermission(await platform().notifications.hasPermission()));
};
