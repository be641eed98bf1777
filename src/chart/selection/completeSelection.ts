import { select } from 'typed-redux-saga';
import { getIsInternetReachable, setConnection } from '@/core/deviceState/connectivity';
import { store } from '@/core/store/holder';
import { takeEvery } from '@/core/tasks/guarded';
import { chartItemOf } from './knownItems';
import { getSelectedItem } from './selectionSelectors';

/** Asks anew for what the selected item lacks as soon as the internet is back. */
export function* completeSelection() {
  let wasOnline = yield* select(getIsInternetReachable);
  yield* takeEvery(setConnection, function* () {
    const isOnline = yield* select(getIsInternetReachable);
    const isBack = isOnline && !wasOnline;
    wasOnline = isOnline;
    const item = yield* select(getSelectedItem);
    const load = isBack && item ? chartItemOf(item)?.load : undefined;
    if (item && load) store().dispatch(load(item));
  });
}
