import type { Action } from '@reduxjs/toolkit';
import { call, put, select, take, takeLatest } from 'typed-redux-saga';
import { PLACE_TYPES } from '@/content/places/place';
import { PLACES_ACTION_TYPES } from '@/content/places/placesActions';
import { getAllPlaces } from '@/content/places/placesSelectors';
import { ROUTES_ACTION_TYPES } from '@/content/routes/routesActions';
import { getVisibleRoutes } from '@/content/routes/routesSelectors';
import { TRACKS_ACTION_TYPES } from '@/content/tracks/tracksActions';
import { getVisibleTracks } from '@/content/tracks/tracksSelectors';
import { devError } from '@/core/liveLog/developmentLog';
import { getValidLocation } from '@/core/location/locationState';
import { hasLocationPermission } from '@/core/location/permission';
import { store } from '@/core/store/holder';
import { guarded } from '@/core/tasks/guarded';
import { isRecord } from '@/platform/isRecord';
import { ORVANE_MAP_MIN_FOLLOW_MODE_ZOOMLEVEL } from '../mapConstants';
import { selectItemAndResetBottomSheet } from '../modes/overlayActions';
import { getMapOverlayRootMode } from '../modes/overlayState';
import { ROOT_MODE, type RootMode } from '../modes/rootModes';
import { toSelectedItem } from '../selection/selectedItem';
import { explainRefusal } from './explainRefusal';
import { getMapCameraZoom } from './mapSelectors';
import { navigateToLocation, setCamera } from './mapState';
import { NEWS_OF_POSITION } from './newsOfPosition';

const CREATED = [
  PLACES_ACTION_TYPES.POST_PLACE_SUCCESS,
  ROUTES_ACTION_TYPES.POST_ROUTE_SUCCESS,
  TRACKS_ACTION_TYPES.POST_TRACK_SUCCESS,
];

/** The stored item that the cloud's answer is about. Hidden routes and tracks stay hidden. */
function* findCreated(answer: Record<string, unknown>) {
  const isSame = (item: { client_id?: string }) =>
    item.client_id !== undefined && item.client_id === answer.client_id;
  if ('route_places' in answer) {
    return (yield* select(getVisibleRoutes)).find(isSame);
  }
  if ('speed_distribution' in answer) {
    return (yield* select(getVisibleTracks)).find(isSame);
  }
  // The list still has the phone's own id for it while the answer goes round.
  const place = (yield* select(getAllPlaces)).find((item) => isSame(item) || item._id === answer._id);
  return place && { ...place, item_type: PLACE_TYPES.PLACE };
}

const INSPECTORS: RootMode[] = [ROOT_MODE.FULL_INSPECTOR, ROOT_MODE.MINI_INSPECTOR];

/** Shows the user what was just saved, unless something else has begun meanwhile: an inspector would close that. */
function* selectCreated({ payload }: Action & { payload?: unknown }) {
  const mode = yield* select(getMapOverlayRootMode);
  const hasInspector = INSPECTORS.includes(mode);
  const hasErrors = isRecord(payload) && Array.isArray(payload.errors) && payload.errors.length > 0;
  if (!isRecord(payload) || hasErrors || !(hasInspector || mode === ROOT_MODE.ACTIVITY)) {
    return;
  }
  const item = yield* findCreated(payload);
  if (item) {
    const selected = toSelectedItem(item);
    yield* call(() => store().dispatch(selectItemAndResetBottomSheet(selected, true, 0, !hasInspector)));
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
  yield* takeLatest(CREATED, guarded(selectCreated));
  yield* takeLatest(navigateToLocation.match, goToLocation);
}
