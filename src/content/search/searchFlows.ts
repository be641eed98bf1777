import { Keyboard } from 'react-native';
import { getCamera } from '@/chart/camera/camera';
import { setSelectionCamera } from '@/chart/camera/cameraActions';
import { getRawMapCameraCenter } from '@/chart/camera/mapSelectors';
import { ORVANE_MAP_SELECTION_ZOOM, ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import { selectItemAndResetBottomSheet } from '@/chart/modes/overlayActions';
import { SEARCH_TYPES, SelectedFromReferrer } from '@/chart/selection/selectedItem';
import { selectItemRequest } from '@/chart/selection/selectionActions';
import { selectPublicPlaceFeature } from '@/content/publicPlaces/selectPublicPlace';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { getWeatherData } from '@/features/weather/forecast/fetchWeather';
import { setSearchWeatherLocation } from '@/features/weather/forecast/weatherState';
import { clearStationData } from '@/features/weather/tides/tidesState';
import { getCoordinateLocationKey } from '@/measures/geodesy';
import { getGeocoder } from './geocoder';
import { getItemByTypeAndId, getItemCoordinates, searchLocalResources } from './localSearch';
import {
  getHaveInputValue,
  getZoomLevelForSearchResult,
  ORVANE_SOURCES,
  type SearchResultFeature,
} from './searchResult';
import * as search from './searchState';

/** Milliseconds in which the screen slides away. */
const VIEW_ANIMATION_DURATION = 300;

/** Besides the newest. */
const HISTORY_LIMIT = 20;

/** Searches with each letter: at once in the user's own items, and by the geocoder while it isn't busy. */
export const onTextChange =
  (text: string): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    const focus = getCamera(state).center ?? getRawMapCameraCenter(state);
    dispatch(search.textChange(text, getCoordinateLocationKey(focus)));
    if (!getHaveInputValue(text)) {
      return;
    }
    dispatch(search.getLocalResources(searchLocalResources(text, state)));
    if (!search.getSearchIsLoading(state)) {
      dispatch(getGeocoder(text, focus));
    }
  };

const isSame = ({ properties: one }: SearchResultFeature, { properties: other }: SearchResultFeature) =>
  one.id === other.id || (Boolean(one.client_id) && one.client_id === other.client_id);

/** What is picked again moves to the front. */
export const addItemToHistory =
  (item: SearchResultFeature): AppThunk =>
  (dispatch, getState) => {
    const others = search.getHistory(getState()).filter((entry) => !isSame(entry.item, item));
    const newest = { item, timestamp: new Date().toISOString() };
    dispatch(search.setHistory([newest, ...others.slice(0, HISTORY_LIMIT)]));
  };

/** The text goes once nobody sees it any more. */
export const goBackAndDismissKeyboard = (): AppThunk => (dispatch) => {
  Keyboard.dismiss();
  navigationUtils.goBack();
  setTimeout(() => {
    dispatch(search.onTextClear());
    dispatch(search.hideExtendedHistoryList());
  }, VIEW_ANIMATION_DURATION);
};

export const showExtendedHistory = (): AppThunk => (dispatch) => {
  Keyboard.dismiss();
  dispatch(search.showExtendedHistoryList());
};

/** Leaves the search with a result, for whoever opened it. */
export const selectRoutingResult =
  (result: SearchResultFeature): AppThunk =>
  (dispatch, getState) => {
    const { id, name } = result.properties;
    const text = search.getSearchedText(getState());
    dispatch(goBackAndDismissKeyboard());
    dispatch(addItemToHistory(result));
    dispatch(search.setSearchCompletion(id, name, text));
  };

const selectFoundPlace =
  (result: SearchResultFeature): AppThunk =>
  (dispatch) => {
    const { geometry, properties } = result;
    if (properties.source === ORVANE_SOURCES.PUBLIC_PLACES) {
      dispatch(selectPublicPlaceFeature(result, SelectedFromReferrer.ExploreNearby));
      dispatch(setSelectionCamera());
    } else if (geometry?.type === 'Point') {
      const feature = {
        ...result,
        ...properties,
        properties: { ...properties, type: ORVANE_QUERY_FEATURES.PUBIC_PLACE_SEARCH_RESULT },
        item_type: SEARCH_TYPES.SEARCH_RESULT,
        item_zoom_level: getZoomLevelForSearchResult(properties.source),
      };
      dispatch(selectItemRequest(geometry.coordinates, true, [feature]));
    }
  };

/** Shows a result on the chart. */
export const selectResult =
  (result: SearchResultFeature): AppThunk =>
  (dispatch, getState) => {
    const { itemType, id, client_id } = result.properties;
    dispatch(selectRoutingResult(result));
    if (!itemType) {
      dispatch(selectFoundPlace(result));
      return;
    }
    const item = getItemByTypeAndId(getState(), itemType, id, client_id);
    if (item) {
      dispatch(selectItemAndResetBottomSheet({ ...item, item_zoom_level: ORVANE_MAP_SELECTION_ZOOM }));
      dispatch(setSelectionCamera());
    }
  };

/** Shows the weather of a result, in the screen that asked for one. */
export const selectWeatherResult =
  (result: SearchResultFeature): AppThunk =>
  (dispatch, getState) => {
    const position = getItemCoordinates(getState(), result);
    dispatch(goBackAndDismissKeyboard());
    dispatch(addItemToHistory(result));
    if (position) {
      dispatch(clearStationData());
      dispatch(getWeatherData(position));
      dispatch(setSearchWeatherLocation(position));
    }
  };
