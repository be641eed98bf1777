import { call, put, select, takeLatest } from 'typed-redux-saga';
import { store } from '@/app/store/holder';
import { guarded } from '@/app/tasks/guarded';
import { setSelectionCamera } from '../model/cameraActions';
import { getMapCameraZoom } from '../model/mapSelectors';
import { setMapOverlayRootMode } from '../overlay/overlayState';
import { ROOT_MODE } from '../overlay/rootModes';
import { getQueryFeatureType } from './featureKinds';
import { NEW_SELECTION, selectAtPoint } from './selectAtPoint';
import { newPlacePin } from './selectedItem';
import { selectFeature } from './selectFeature';
import * as actions from './selectionActions';
import { getSelectionRadius } from './selectionRadius';
import {
  getIsLongPressSelection,
  getSelectionChartFeaturesAround,
  getSelectionCoordinates,
  getSelectionFeaturesAround,
} from './selectionSelectors';

/** Centres what is selected, or the neighbour that the user points at. */
const frameSelection = guarded(function* () {
  yield* call(() => store().dispatch(setSelectionCamera(true)));
});

/** Selects among the neighbours of the selection, which stay its neighbours. */
function* selectNeighbour(feature: actions.MapFeature) {
  const around = yield* select(getSelectionFeaturesAround);
  const chartObjects = yield* select(getSelectionChartFeaturesAround);
  yield* selectFeature(feature, around, chartObjects);
}

const selectByFeature = guarded(function* ({
  payload,
}: ReturnType<typeof actions.selectItemRequestByFeature>) {
  yield* selectNeighbour(payload.feature);
  yield* frameSelection();
});

/** Shows an item anew, as it is in the lists now. */
const selectAgain = guarded(function* ({
  payload: { item },
}: ReturnType<typeof actions.selectItemRequestByTypeAndId>) {
  const { _id, client_id, item_type } = item;
  yield* selectNeighbour({ properties: { _id, client_id, type: getQueryFeatureType(item_type) } });
});

const openInspector = guarded(function* ({ payload }: ReturnType<typeof actions.selectItemSuccess>) {
  if (!payload.skipRedirection) {
    const isLong = yield* select(getIsLongPressSelection);
    yield* put(setMapOverlayRootMode(isLong ? ROOT_MODE.FULL_INSPECTOR : ROOT_MODE.MINI_INSPECTOR));
  }
});

/** Turns from what was found at the point that was pressed to the point itself. */
const selectPressedPoint = guarded(function* () {
  const pressed = yield* select(getSelectionCoordinates);
  if (!pressed) {
    return;
  }
  const { level, padding } = getSelectionRadius(yield* select(getMapCameraZoom));
  const around = yield* select(getSelectionFeaturesAround);
  const chartObjects = yield* select(getSelectionChartFeaturesAround);
  const pin = newPlacePin(NEW_SELECTION, pressed, level);
  yield* put(actions.selectItemSuccess(pin, around, chartObjects, padding));
});

/** Turns presses and requests into what the inspectors show. Of each kind only the newest counts. */
export function* inspectionWorker() {
  yield* takeLatest(actions.selectItemToHighlight.match, frameSelection);
  yield* takeLatest(actions.selectItemRequest.match, guarded(selectAtPoint));
  yield* takeLatest(actions.selectItemRequestByFeature.match, selectByFeature);
  yield* takeLatest(actions.selectItemRequestByTypeAndId.match, selectAgain);
  yield* takeLatest(actions.selectItemSuccess.match, openInspector);
  yield* takeLatest(actions.updateSelectionMode.match, selectPressedPoint);
}
