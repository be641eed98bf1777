import { PRODUCTION_QUARN_CONFIG } from '@/app/edition';
import { API, HTTP_METHODS, networkRequest } from '@/app/rest';
import { getUserQuarnData, getUserToken } from '@/app/rest/userTokens';
import type { AppThunk, RootState } from '@/app/store/types';
import { platform } from '@/platform';
import { dispatchCatchError } from '../reports';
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
    await callDeletePushNotificationsToken(getState());
    dispatch(FCMSetToken());
    dispatch(FCMClearNotifications());
  } catch (error) {
    dispatchCatchError(error);
    dispatch(FCMSetTokenRequestLoading(false));
  }
};
