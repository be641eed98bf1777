import { createAction } from '@reduxjs/toolkit';
import type { Position } from '@/measures/geodesy';
import { type MeasuredTrack, newPlacePin, type SelectedItem, type SelectedPhoto } from './selectedItem';

/** All of them; some are only listened to, and analytics names them by these keys. */
export const SELECTION_ACTION_TYPES = {
  SELECT_ITEM_REQUEST: 'SELECTION/SELECT_ITEM_REQUEST',
  SELECT_ITEM_REQUEST_BY_FEATURE: 'SELECTION/SELECT_ITEM_REQUEST_BY_FEATURE',
  SELECT_ITEM_REQUEST_BY_TYPE_AND_ID: 'SELECTION/SELECT_ITEM_REQUEST_BY_TYPE_AND_ID',
  SELECT_ITEM_FAILURE: 'SELECTION/SELECT_ITEM_FAILURE',
  SELECT_ITEM_SUCCESS: 'SELECTION/SELECT_ITEM_SUCCESS',
  RENEW_ITEM: 'SELECTION/RENEW_ITEM',
  SELECT_ITEM_TO_HIGHLIGHT: 'SELECTION/SELECT_ITEM_TO_HIGHLIGHT',
  SET_SELECTED_ITEMS: 'SELECTION/SET_SELECTED_ITEMS',
  SELECTION_SET_LOCATION: 'SELECTION/SELECTION_SET_LOCATION',
  SELECTION_SET_CATEGORY: 'SELECTION/SELECTION_SET_CATEGORY',
  SELECTION_SET_TAGS: 'SELECTION/SELECTION_SET_TAGS',
  SELECTION_SET_DESCRIPTION: 'SELECTION/SELECTION_SET_DESCRIPTION',
  SELECTION_SET_PHONE: 'SELECTION/SELECTION_SET_PHONE',
  SELECTION_SET_WEBSITE: 'SELECTION/SELECTION_SET_WEBSITE',
  SELECTION_SET_CHART_FEATURES: 'SELECTION/SELECTION_SET_CHART_FEATURES',
  CLEAR_SELECTION: 'SELECTION/CLEAR_SELECTION',
  AWAIT_SAVED_ITEM: 'SELECTION/AWAIT_SAVED_ITEM',
  UPDATE_SELECTION: 'SELECTION/UPDATE_SELECTION',
  UPDATE_SELECTION_MODE: 'SELECTION/UPDATE_SELECTION_MODE',
  SET_FEATURES_NEARBY_MODE: 'SELECTION/SET_FEATURES_NEARBY_MODE',
  SET_SHARE_LINK: 'SELECTION/SET_SHARE_LINK',
  SELECT_IMAGES: 'SELECTION/SELECT_IMAGES',
  UNSELECT_IMAGE: 'SELECTION/UNSELECT_IMAGE',
  UNDO_UNSELECT_IMAGE: 'SELECTION/UNDO_UNSELECT_IMAGE',
  CLEAR_UNDO: 'SELECTION/CLEAR_UNDO',
  CLEAR_IMAGES_SELECTION: 'SELECTION/CLEAR_IMAGES_SELECTION',
  RESTORE_INITIAL_IMAGES: 'SELECTION/RESTORE_INITIAL_IMAGES',
  RESET_INITIAL_IMAGES: 'SELECTION/RESET_INITIAL_IMAGES',
} as const;
const types = SELECTION_ACTION_TYPES;

/** One of the application's own features on the map. Its properties tell by `type` what it is. */
export interface MapFeature {
  type?: string;
  geometry?: SelectedItem['geometry'];
  properties?: Record<string, unknown> | null;
  /** Nautical miles from where the user pressed. */
  distance?: number;
}

/** Asks for what lies at a point of the chart. A long press opens the full inspector, a short one the mini one. */
export const selectItemRequest = createAction(
  types.SELECT_ITEM_REQUEST,
  (coordinates: Position, isLongPressSelection: boolean, featuresAround: MapFeature[]) => ({
    payload: { coordinates, isLongPressSelection, featuresAround },
  }),
);
export const selectItemRequestByFeature = createAction(
  types.SELECT_ITEM_REQUEST_BY_FEATURE,
  (feature: MapFeature) => ({ payload: { feature } }),
);
export const selectItemRequestByTypeAndId = createAction(
  types.SELECT_ITEM_REQUEST_BY_TYPE_AND_ID,
  (item: SelectedItem) => ({ payload: { item } }),
);
export const selectItemFailure = createAction(types.SELECT_ITEM_FAILURE, (error: unknown) => ({
  payload: { error },
}));

interface Selected {
  item: SelectedItem | null;
  featuresAround?: MapFeature[];
  chartFeaturesAround?: SelectedItem[];
  selectionNearbyRadius?: number;
  /** Leaves the overlay mode as it is, instead of opening an inspector. */
  skipRedirection?: boolean;
  /** Of the selection that answers a press on the chart, so that each press counts once. */
  isLongPressSelection?: boolean;
}

export const selectItemSuccess = createAction(
  types.SELECT_ITEM_SUCCESS,
  (
    item: SelectedItem | null,
    featuresAround?: MapFeature[],
    chartFeaturesAround?: SelectedItem[],
    selectionNearbyRadius = 0,
    skipRedirection?: boolean,
    isLongPressSelection?: boolean,
  ): { payload: Selected } => ({
    payload: {
      item,
      featuresAround,
      chartFeaturesAround,
      selectionNearbyRadius,
      skipRedirection,
      isLongPressSelection,
    },
  }),
);
export const createNewPlaceSelection = (title: string, coordinates: Position, item_zoom_level?: number) =>
  selectItemSuccess(newPlacePin(title, coordinates, item_zoom_level));

/** The selected item as it is by now. Nobody has pressed anything: the chart goes on following the boat. */
export const renewSelectedItem = createAction(types.RENEW_ITEM, (item: SelectedItem) => ({
  payload: { item },
}));

/** All that was measured along the selected track is here: of a long one the lists have a part. */
export const measuredRead = createAction('SELECTION/MEASURED_READ', (measured: MeasuredTrack) => ({
  payload: { measured },
}));

/** The user has just saved an item, and is back on the chart: its card comes once the cloud has confirmed it. */
export const awaitSavedItem = createAction(types.AWAIT_SAVED_ITEM, ({ client_id }: SelectedItem) => ({
  payload: { client_id },
}));

export const selectItemToHighlight = createAction(
  types.SELECT_ITEM_TO_HIGHLIGHT,
  (item: SelectedItem | null) => ({ payload: { item } }),
);
export const setSelectedItems = createAction(types.SET_SELECTED_ITEMS, (selectedItems: SelectedItem[]) => ({
  payload: { selectedItems },
}));
export const selectionSetLocation = createAction(types.SELECTION_SET_LOCATION, (coordinates: Position) => ({
  payload: { coordinates },
}));
export const selectionSetChartFeaturesAround = createAction(
  types.SELECTION_SET_CHART_FEATURES,
  (chartFeaturesAround: SelectedItem[]) => ({ payload: { chartFeaturesAround } }),
);
export const clearSelection = createAction(types.CLEAR_SELECTION);
export const updateSelection = createAction(
  types.UPDATE_SELECTION,
  (item: SelectedItem | null, replaceSelection?: boolean) => ({ payload: { item, replaceSelection } }),
);
export const updateSelectionMode = createAction(
  types.UPDATE_SELECTION_MODE,
  (isLongPressSelection: boolean) => ({ payload: { isLongPressSelection } }),
);
export const setFeaturesAroundMode = createAction(
  types.SET_FEATURES_NEARBY_MODE,
  (featuresAroundMode?: string) => ({ payload: { featuresAroundMode } }),
);
export const setShareLink = createAction(types.SET_SHARE_LINK, (shareLink: string | null) => ({
  payload: { shareLink },
}));

/** Photos of a track that is being edited. An index counts the photos that it had first, then the new ones. */
export const selectTrackImages = createAction(types.SELECT_IMAGES, (selectedImages: SelectedPhoto[]) => ({
  payload: { selectedImages },
}));
export const unselectTrackImage = createAction(types.UNSELECT_IMAGE, (index: number) => ({
  payload: { index },
}));
export const undoUnselectTrackImage = createAction(types.UNDO_UNSELECT_IMAGE);
export const clearUndo = createAction(types.CLEAR_UNDO);
export const clearImagesSelection = createAction(types.CLEAR_IMAGES_SELECTION);
export const restoreInitialImages = createAction(types.RESTORE_INITIAL_IMAGES);
export const resetInitialImages = createAction(types.RESET_INITIAL_IMAGES);
