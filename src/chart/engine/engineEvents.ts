import { getUserQuarnData } from '@/core/rest/userTokens';
import { handleSetQuarnToken } from '@/core/session/accountToken';
import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { ageOf } from '@/measures/time';
import { platform } from '@/platform';
import { TelvarNotificationTypes } from './constants';
import { setJWTToken } from './engineControl';
import { setChartSettingsUpdate } from './telvarState';

/** The engine asks again and again for as long as it has no token. */
const TOKEN_INTERVAL = 15_000;

interface Listening {
  /** How to stop. */
  notices?: () => void;
  tokenRequests?: () => void;
}
const listening = perRun<Listening>(() => ({}));

/** Loads the chart anew when the engine says that it looks different. A second listener would load it twice. */
export const connectTelvarNotifications = (): AppThunk => (dispatch) => {
  listening().notices ??= platform().chartEngine.subscribe('TelvarNotificationCallback', ({ type }) => {
    if (String(type) === String(TelvarNotificationTypes.MapRefreshNeeded)) {
      dispatch(setChartSettingsUpdate(Date.now()));
    }
  });
};

/** Gives the engine the account's token, now and whenever it wants a fresh one. */
export const refreshTelvarTokenListener = (): AppThunk => (dispatch, getState) => {
  if (listening().tokenRequests) {
    return;
  }
  const accessToken = getUserQuarnData(getState())?.quarnAccessToken;
  if (accessToken) {
    setJWTToken(accessToken);
  }
  let handled = 0;
  listening().tokenRequests = platform().chartEngine.subscribe('GetJWToken', () => {
    if (ageOf(handled) >= TOKEN_INTERVAL) {
      handled = Date.now();
      dispatch(handleSetQuarnToken());
    }
  });
};

export const removeAllNativeEventListeners = () => {
  const { notices, tokenRequests } = listening();
  notices?.();
  tokenRequests?.();
  listening().notices = undefined;
  listening().tokenRequests = undefined;
};
