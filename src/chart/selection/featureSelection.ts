import { put, select } from 'typed-redux-saga';
import { getMapCameraZoom } from '../camera/mapSelectors';
import { findItem } from './knownItems';
import type { SelectedItem } from './selectedItem';
import { type MapFeature, selectItemSuccess } from './selectionActions';
import { haveSelection } from './selectionSelectors';

/** Selects the item behind a feature. Where something is inspected already, it takes its place there. */
export function* featureSelection(feature: MapFeature, around: MapFeature[], chartObjects: SelectedItem[]) {
  const wasSelected = yield* select(haveSelection);
  const found = yield* select(findItem, feature);
  const item: SelectedItem = { ...found, item_zoom_level: yield* select(getMapCameraZoom) };
  yield* put(selectItemSuccess(item, around, chartObjects, 0, wasSelected));
  return item;
}
