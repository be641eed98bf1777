import { call, takeEvery } from 'typed-redux-saga';
import { getCardsFolder } from '@/chart/engine/start/initializeTelvar';
import { getIsOfflinePacks, setStartTelvar } from '@/chart/engine/telvarState';
import { logoutSuccess } from '@/core/session/authActions';
import { store } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { notBuilt } from './notBuilt';

/** Takes over the downloaded areas once the chart engine runs. `cards` is the folder where it keeps them. */
export const initializeOfflinePacks = (_isNewApi: boolean, _cards: string): AppThunk =>
  notBuilt('downloaded areas are not opened');

/** Ends what goes on with the downloaded areas, and forgets whose they are. */
export const clearOfflinePacksStateOnLogout = (): AppThunk => notBuilt('there is nothing to end');

/** Stands before the tasks of the engine and of its settings: it hears of a start and an end before they do. */
export function* offlinePacksSaga() {
  yield* takeEvery(setStartTelvar.match, function* () {
    yield* call(() => {
      const { dispatch, getState } = store();
      dispatch(initializeOfflinePacks(getIsOfflinePacks(getState()), getCardsFolder(getState())));
    });
  });
  yield* takeEvery(logoutSuccess.match, function* () {
    yield* call(() => store().dispatch(clearOfflinePacksStateOnLogout()));
  });
}
