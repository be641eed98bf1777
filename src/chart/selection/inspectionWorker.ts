import { call, put, select, takeLatest } from 'typed-redux-saga';
import { PLACE_TYPES, ROUTE_TYPES, TRACK_TYPES } from '@/core/items/itemTypes';
import { changedFields } from '@/core/outbox/itemEdits';
import { itemLists, itemsIn } from '@/core/outbox/outboxKinds';
import { store } from '@/core/store/holder';
import { guarded } from '@/core/tasks/guarded';
import { setSelectionCamera } from '../camera/cameraActions';
import { getMapCameraZoom } from '../camera/mapSelectors';
import { clearSelectionAndResetBottomSheet } from '../modes/overlayActions';
import { getMapOverlayRootMode, setMapOverlayRootMode } from '../modes/overlayState';
import { INSPECTOR_MODES, ROOT_MODE } from '../modes/rootModes';
import { amongst } from './chartItem';
import { getSelectionRadius } from './chartObjects';
import { featureSelection, handleSelectionRequest, NEW_SELECTION } from './handleSelectionRequest';
import { getQueryFeatureType } from './knownItems';
import { newPlacePin, type SelectedItem } from './selectedItem';
import * as actions from './selectionActions';
import {
  getIsLongPressSelection,
  getSelectedItem,
  getSelectionChartFeaturesAround,
  getSelectionCoordinates,
  getSelectionFeaturesAround,
} from './selectionSelectors';

/** Centres what is selected, or the neighbour that the user points at. */
const highlightSelection = guarded(function* () {
  yield* call(() => store().dispatch(setSelectionCamera(true)));
});

/** Selects among the neighbours of the selection, which stay its neighbours. */
function* selectNeighbour(feature: actions.MapFeature) {
  const around = yield* select(getSelectionFeaturesAround);
  const chartObjects = yield* select(getSelectionChartFeaturesAround);
  yield* featureSelection(feature, around, chartObjects);
}

const handleSelectionRequestByFeature = guarded(function* ({
  payload,
}: ReturnType<typeof actions.selectItemRequestByFeature>) {
  yield* selectNeighbour(payload.feature);
  yield* highlightSelection();
});

const featureOf = ({ _id, client_id, item_type }: SelectedItem): actions.MapFeature => ({
  properties: { _id, client_id, type: getQueryFeatureType(item_type) },
});

/** Shows an item anew, as it is in the lists now. */
const handleSelectionByTypeAndId = guarded(function* ({
  payload: { item },
}: ReturnType<typeof actions.selectItemRequestByTypeAndId>) {
  yield* selectNeighbour(featureOf(item));
});

/** What the user's lists have: others' items, which were shared or are for everybody, stand elsewhere. */
const OWN_TYPES: (string | undefined)[] = [PLACE_TYPES.PLACE, ROUTE_TYPES.ROUTE, TRACK_TYPES.TRACK];

/** In the bin, too: what lies there can be looked at. */
const findOwn = amongst((state) => itemLists().flatMap(({ name }) => itemsIn(state, name)));

/** A list has come from the cloud: another device may have changed what is inspected, or deleted it. */
const followList = guarded(function* () {
  const selected = yield* select(getSelectedItem);
  const isInspected = INSPECTOR_MODES.includes(yield* select(getMapOverlayRootMode));
  if (!selected || !isInspected || !OWN_TYPES.includes(selected.item_type)) {
    return;
  }
  const found = yield* select(findOwn, featureOf(selected));
  if (!found || (found.deleted && !selected.deleted)) {
    store().dispatch(clearSelectionAndResetBottomSheet());
    return;
  }
  const item = { ...found, item_zoom_level: selected.item_zoom_level };
  if (changedFields(selected, item).length > 0) {
    yield* put(actions.renewSelectedItem(item));
  }
});

const handleSelectionSuccess = guarded(function* ({ payload }: ReturnType<typeof actions.selectItemSuccess>) {
  if (!payload.skipRedirection) {
    const isLong = yield* select(getIsLongPressSelection);
    yield* put(setMapOverlayRootMode(isLong ? ROOT_MODE.FULL_INSPECTOR : ROOT_MODE.MINI_INSPECTOR));
  }
});

/** Turns from what was found at the point that was pressed to the point itself. */
const handleInsideCursor = guarded(function* () {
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
  yield* takeLatest(actions.selectItemToHighlight.match, highlightSelection);
  yield* takeLatest(actions.selectItemRequest.match, guarded(handleSelectionRequest));
  yield* takeLatest(actions.selectItemRequestByFeature.match, handleSelectionRequestByFeature);
  yield* takeLatest(actions.selectItemRequestByTypeAndId.match, handleSelectionByTypeAndId);
  yield* takeLatest(actions.selectItemSuccess.match, handleSelectionSuccess);
  yield* takeLatest(actions.updateSelectionMode.match, handleInsideCursor);
  yield* takeLatest(
    itemLists().map(({ downloaded }) => downloaded),
    followList,
  );
}
