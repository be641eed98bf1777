import type { Action } from '@reduxjs/toolkit';
import { call, put, select, take, takeEvery, takeLatest } from 'typed-redux-saga';
import { devError } from '@/core/liveLog/developmentLog';
import { getValidLocation, LOCATION_TYPES } from '@/core/location/locationState';
import { hasLocationPermission } from '@/core/location/permission';
import { endOfChange } from '@/core/outbox/queuedChange';
import { PERSIST_REHYDRATE } from '@/core/persistence/restoreAction';
import { perRun, store } from '@/core/store/holder';
import { guarded } from '@/core/tasks/guarded';
import { isRecord } from '@/platform/isRecord';
import { ORVANE_MAP_MIN_FOLLOW_MODE_ZOOMLEVEL } from '../mapConstants';
import { selectItemAndResetBottomSheet } from '../modes/overlayActions';
import { getMapOverlayRootMode } from '../modes/overlayState';
import { INSPECTOR_MODES, ROOT_MODE } from '../modes/rootModes';
import { getChartItems } from '../selection/knownItems';
import { getMapCameraZoom } from './mapSelectors';
import { MAP_ACTION_TYPES, navigateToLocation, setCamera } from './mapState';
import { explainRefusal } from './positionPermission';

/** For tasks that wait for the boat: any of these may bring the position, or tell that there is none to come. */
export const NEWS_OF_POSITION = [
  LOCATION_TYPES.ON_LOCATION,
  MAP_ACTION_TYPES.SET_GEOLOCATE,
  PERSIST_REHYDRATE,
];

/** The number of the last change that an earlier run has made. */
const earlier = perRun(() => ({ transaction: 0 }));

function* rememberEarlier() {
  earlier().transaction = yield* select(({ offline }) => offline.lastTransaction);
}

/**
 * Shows the user what was just saved, unless something else has begun meanwhile: an inspector would close that. What
 * was saved before a restart and has waited since opens nothing.
 */
function* selectCreated(action: Action & { payload?: unknown }) {
  const { type, payload } = action;
  if ((endOfChange(action)?.transaction ?? Number.POSITIVE_INFINITY) <= earlier().transaction) {
    return;
  }
  const mode = yield* select(getMapOverlayRootMode);
  const hasInspector = INSPECTOR_MODES.includes(mode);
  const hasErrors = isRecord(payload) && Array.isArray(payload.errors) && payload.errors.length > 0;
  if (!isRecord(payload) || hasErrors || !(hasInspector || mode === ROOT_MODE.ACTIVITY)) {
    return;
  }
  const kind = getChartItems().find(({ created }) => created?.action === type);
  const item = kind?.created?.find(yield* select(), payload);
  if (item) {
    yield* call(() => store().dispatch(selectItemAndResetBottomSheet(item, true, 0, !hasInspector)));
  }
}

/** Waits for a position, however long that takes: the user has asked for it. */
function* goToLocation() {
  try {
    if (!(yield* call(hasLocationPermission, true))) {
      yield* put(explainRefusal());
    }
    let position = yield* select(getValidLocation);
    while (!position || !(yield* call(hasLocationPermission))) {
      yield* take(NEWS_OF_POSITION);
      position = yield* select(getValidLocation);
    }
    const zoom = Math.max(yield* select(getMapCameraZoom), ORVANE_MAP_MIN_FOLLOW_MODE_ZOOMLEVEL);
    yield* put(setCamera({ center: position, zoom, bounds: null, userInitiated: false }));
  } catch (error) {
    devError('Going to the position failed', error);
  }
}

export function* mapSaga() {
  const created = getChartItems().flatMap((item) => item.created?.action ?? []);
  yield* takeEvery(PERSIST_REHYDRATE, rememberEarlier);
  yield* takeLatest(created, guarded(selectCreated));
  yield* takeLatest(navigateToLocation.match, goToLocation);
}
