import { httpStatusOf } from '@/app/rest';
import { getUserToken } from '@/app/rest/userTokens';
import { getDeviceCountryCode } from '@/app/settings/deviceLocale';
import { store } from '@/app/store/holder';
import type { AppThunk } from '@/app/store/types';
import { t } from '@/app/texts';
import { platform } from '@/platform';
import { callGetUser } from './accountRequests';
import { getUserFailure, getUserRequest, getUserSuccess } from './authActions';
import { forceLogout } from './signOut';
import { getUserWithValidSettings } from './user';

/** Tells a user whose session has ended, and signs out. */
const loggedOut = () =>
  platform().showAlert({
    message: t('logout_notice'),
    cancelable: false,
    buttons: [{ text: t('ok'), onPress: () => store().dispatch(forceLogout()) }],
  });

/** Fetches the user's record. Never fails: the slice keeps the error. */
export const getUser = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  dispatch(getUserRequest());
  try {
    const user = await callGetUser(getUserToken(getState()));
    dispatch(getUserSuccess(getUserWithValidSettings(user, undefined, getDeviceCountryCode())));
  } catch (error) {
    dispatch(getUserFailure(error));
    if (httpStatusOf(error) === 401) {
      loggedOut();
    }
  }
};
