/*
 * Withdraws this phone's push token in a fixed order: the platform stops receiving messages, the
 * server is asked to delete the token, and then the store drops it. A failure in one step skips
 * those after it and ends in a report, so the promise still resolves.
 */
import { PRODUCTION_QUARN_CONFIG } from '@/core/config/edition';
import { API, HTTP_METHODS, networkRequest } from '@/core/rest';
import { getUserQuarnData, getUserToken } from '@/core/rest/userTokens';
import type { AppThunk, RootState } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { platform } from '@/platform';
import {
  FCMClearNotifications,
  FCMSetToken,
  FCMSetTokenRequestLoading,
  getFCMToken,
} from './pushNotificationsState';

const callDeletePushNotificationsToken = (state: RootState) =>
  networkRequest(`${API.API_LIST.QUARN_REST}/notifications/v2/token`, HTTP_METHODS.DELETE, {
    token: getUserQuarnData(state)?.quarnAccessToken ?? getUserToken(state),
    bearer: true,
    body: { token: getFCMToken(state), clientId: PRODUCTION_QUARN_CONFIG.clientId },
  });

/** No more messages for this user on this phone. Never fails; a token that could not be withdrawn stays noted. */
export const unregisterFirebase = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  dispatch(FCMSetTokenRequestLoading(true));
  try {
    await platform().notifications.unregisterForMessages();
    // Must run before FCMSetToken below: the body takes the token from the store at this moment,
    // and an emptied store would have none to name.
    await callDeletePushNotificationsToken(getState());
    dispatch(FCMSetToken());
    dispatch(FCMClearNotifications());
  } catch (error) {
    dispatchCatchError(error);
    dispatch(FCMSetTokenRequestLoading(false));
  }
};
