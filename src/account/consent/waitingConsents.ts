import { createAction, createReducer } from '@reduxjs/toolkit';
import { getIsOnline } from '@/core/deviceState/connectivity';
import { setOutboxNetwork } from '@/core/outbox/outboxActions';
import { saveUserTokens } from '@/core/rest/userTokens';
import { getUserConsentData, getUserId } from '@/core/session/accountSelectors';
import { rememberUser } from '@/core/session/rememberUser';
import { perRun, store } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { takeEvery } from '@/core/tasks/guarded';
import { createTurns } from '@/platform/inTurn';
import { initExponea, updateBoaterFeedbackExponea, updateMarketingExponea } from './marketingConsent';

/** How the marketing platform hears of each choice that it keeps, in the order in which changes are applied. */
const RECORDERS = {
  hasMarketingConsent: updateMarketingExponea,
  hasBoaterFeedbackConsent: updateBoaterFeedbackExponea,
};
type RecordedConsent = keyof typeof RECORDERS;
export const RECORDED_CONSENTS: readonly RecordedConsent[] = [
  'hasMarketingConsent',
  'hasBoaterFeedbackConsent',
];

export const consentChosen = createAction('CONSENT/CHOSEN', (userId: string, field: RecordedConsent) => ({
  payload: { userId, field },
}));
const consentRecorded = createAction('CONSENT/RECORDED', (userId: string, field: RecordedConsent) => ({
  payload: { userId, field },
}));

/** The choices of which the marketing platform has not heard yet. What was chosen stands in the user's settings. */
interface WaitingConsentsState {
  waiting: readonly { userId: string; field: RecordedConsent }[];
}
const initialState: WaitingConsentsState = { waiting: [] };

export const waitingConsentsReducer = createReducer(initialState, (builder) => {
  const without = (
    { waiting }: WaitingConsentsState,
    { userId, field }: WaitingConsentsState['waiting'][0],
  ) => waiting.filter((one) => one.userId !== userId || one.field !== field);
  builder
    .addCase(consentChosen, (state, { payload }) => ({ waiting: [...without(state, payload), payload] }))
    .addCase(consentRecorded, (state, { payload }) => ({ waiting: without(state, payload) }));
});

const turns = perRun(() => createTurns());

const recordEach: AppThunk<Promise<boolean>> = async (dispatch, getState) => {
  const userId = getUserId(getState());
  const isSameUser = rememberUser(getState);
  const chosen = (field: RecordedConsent) => getUserConsentData(getState())?.[field];
  const isWaiting = (field: RecordedConsent) =>
    getState().waitingConsents.waiting.some((one) => one.userId === userId && one.field === field);
  const waiting = RECORDED_CONSENTS.filter(isWaiting);
  if (userId === undefined || waiting.length === 0) {
    return true;
  }
  // The platform may still take us for whoever was signed in before.
  await initExponea();
  for (const field of waiting) {
    const isAccepted = chosen(field);
    if (!isSameUser()) {
      return false;
    }
    try {
      if (isAccepted !== undefined) {
        await RECORDERS[field](isAccepted);
      }
      if (chosen(field) === isAccepted) {
        dispatch(consentRecorded(userId, field));
      }
    } catch {
      // It goes on waiting. The other one may get through.
    }
  }
  return !RECORDED_CONSENTS.some(isWaiting);
};

/** Tells the marketing platform what this user has chosen and it hasn't heard, and whether it has heard all by now. */
export const recordConsents = (): AppThunk<Promise<boolean>> => (dispatch) =>
  turns()(() => dispatch(recordEach));

export function* waitingConsentsSaga() {
  // At a start the internet may be there before the user is.
  yield* takeEvery([setOutboxNetwork, saveUserTokens], () =>
    getIsOnline(store().getState()) ? store().dispatch(recordConsents()) : undefined,
  );
}
