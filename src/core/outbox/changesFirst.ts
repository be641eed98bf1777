import { getIsInternetReachable } from '../deviceState/connectivity';
import { store } from '../store/holder';
import type { RootState } from '../store/types';
import { getDueChange } from './nextChange';

const LONGEST_WAIT = 5 * 60_000;

const isAtWork = (state: RootState) =>
  getIsInternetReachable(state) &&
  (state.offline.busy || state.offline.retryScheduled || getDueChange(state) !== undefined);

/** Fulfilled when the user's changes are through: on a thin line, what can wait lets them pass. */
export const changesFirst = () =>
  new Promise<void>((resolve) => {
    const { getState, subscribe } = store();
    const end = () => {
      clearTimeout(timer);
      unsubscribe();
      resolve();
    };
    const look = () => {
      if (!isAtWork(getState())) {
        end();
      }
    };
    const timer = setTimeout(end, LONGEST_WAIT);
    const unsubscribe = subscribe(look);
    look();
  });
