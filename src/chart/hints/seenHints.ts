import type { OfflineEffect } from '@/core/outbox/queuedChange';
import { API, fetchOpts, HTTP_METHODS, networkRequest } from '@/core/rest';
import { getUserToken } from '@/core/rest/userTokens';
import type { User } from '@/core/session/user';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import {
  getHintsStatus,
  hintViewedRequest,
  hintViewedSuccess,
  nothingSeen,
  resetHintsFailure,
  resetHintsRequest,
  resetHintsSuccess,
  type SeenHints,
  updateHintsRollback,
} from './hintsState';

/** What each user was told in this run, though the cloud may have refused to note it. */
export const toldInRun = perRun(() => new Set<string>());

export const updateHintsEffect = (token: string, features_accessed: SeenHints): OfflineEffect => ({
  url: API.USER,
  opts: fetchOpts({ method: HTTP_METHODS.PUT, token, body: { features_accessed } }),
});

const callResetHints = (token: string) =>
  networkRequest<User>(API.USER, HTTP_METHODS.PUT, { token, body: { features_accessed: nothingSeen } });

/** With `sync` the account hears of it; otherwise it stays on this phone until a later change takes it along. */
export const setHintViewed =
  (key: string | undefined, sync = false, value = true): AppThunk =>
  (dispatch, getState) => {
    const hints = getHintsStatus(getState());
    if (!key || hints[key] === value) {
      return;
    }
    const changed = { ...hints, [key]: value };
    dispatch(
      sync
        ? hintViewedRequest(changed, {
            effect: updateHintsEffect(getUserToken(getState()), changed),
            commit: hintViewedSuccess(changed),
            rollback: updateHintsRollback(hints),
          })
        : hintViewedRequest(changed),
    );
  };

/** Shows all hints anew, on all of the user's phones. */
export const resetHints = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  dispatch(resetHintsRequest());
  try {
    dispatch(resetHintsSuccess(await callResetHints(getUserToken(getState()))));
  } catch {
    dispatch(resetHintsFailure());
  }
};

/** Shows again what introduces the application, as to a newcomer. */
export const doResetHints = (): AppThunk => (dispatch) => {
  toldInRun().clear();
  dispatch(
    updateUserSettings({
      brandedOnBoardingSeenCount: 0,
      landingModalSeenCount: 0,
      bottomsheetModalViewed: false,
    }),
  );
  dispatch(resetHints());
};
