import { callGetUser } from '@/account/accountRequests';
import { getUser } from '@/account/getUser';
import { clearSelectionAndResetBottomSheet } from '@/chart/modes/overlayActions';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { OutboxKind } from '@/core/outbox/outboxKinds';
import type { QueuedChange } from '@/core/outbox/queuedChange';
import { getUserToken } from '@/core/rest/userTokens';
import { getUserData } from '@/core/session/accountSelectors';
import { getUserRollback } from '@/core/session/authActions';
import { store } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { isRecord } from '@/platform/isRecord';
import { deleteHomeHarborEffect } from './homeHarborRequests';
import {
  analyticEventDeleteHomeHarbor,
  deleteHomeHarborRequest,
  HOME_HARBOR_ACTION_TYPES,
} from './homeHarborState';

export const deleteHomeHarbor = (): AppThunk => (dispatch, getState) => {
  const user = getUserData(getState());
  dispatch(clearSelectionAndResetBottomSheet());
  navigationUtils.goBack();
  dispatch(analyticEventDeleteHomeHarbor());
  dispatch(deleteHomeHarborRequest({ effect: deleteHomeHarborEffect(), rollback: getUserRollback(user) }));
};

/** Some answers name the harbor by its bare id. */
const harborIn = (user: unknown): unknown => {
  const harbor = isRecord(user) ? user.home_harbour : undefined;
  return isRecord(harbor) ? harbor._id : harbor;
};

/** Only the harbor that was shown goes: another device may have set another one since. */
const ofShownHarbor = async ({ meta: { offline } }: QueuedChange) => {
  const earlier = offline.rollback?.meta;
  const { dispatch, getState } = store();
  const harbor = harborIn(await callGetUser(getUserToken(getState())));
  if (!harbor || harbor === harborIn(isRecord(earlier) ? earlier.user : undefined)) {
    return offline.effect;
  }
  await dispatch(getUser());
  return { answer: {} };
};

export const outboxHomeHarbor: OutboxKind = {
  changes: {
    [HOME_HARBOR_ACTION_TYPES.DELETE_HOME_HARBOR_REQUEST]: {
      show: (state) =>
        state.auth.user
          ? { ...state, auth: { ...state.auth, user: { ...state.auth.user, home_harbour: undefined } } }
          : state,
      prepare: ofShownHarbor,
    },
  },
};
