/*
 * Builds a table that translates Redux actions about the chart, weather, routes, search and alarms
 * into analytics events. An entry joins an action type to an event name and may add parameters and
 * a condition on the action. Parameters are either a fixed object or a function of the action and,
 * where the payload does not hold the answer, of the store's state. The rows are built once, when
 * the module loads, while the functions in them run later with the action at hand. Several rows
 * may share an action, told apart by their conditions, and several actions may lead to the same
 * event.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { MAP_DETAIL_STATES } from '@/chart/camera/mapState';
import { setInitializeTelvarError } from '@/chart/engine/telvarState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { selectItemSuccess } from '@/chart/selection/selectionActions';
import { haveSelection } from '@/chart/selection/selectionSelectors';
import { getAutoRouteWaypoints } from '@/content/routes/autoRoute/autoRouteState';
import {
  routeFirstLegCreated,
  routePointRenamed,
  routeSaved,
  routeStarted,
  ruroWeatherViewed,
} from '@/content/routes/editor/routeEvents';
import { getRouteDepartureTime } from '@/content/routes/lineEditor/editRouteState';
import { PLACE_TYPES } from '@/core/items/itemTypes';
import { getAutoRouteDepthThresholdSetting } from '@/core/settings/selectors';
import type { RootState } from '@/core/store/types';
import { isNewFailure } from '@/core/telemetry/reports';
import { getOverlayType } from '@/features/weather/overlay/weatherOverlayState';
import { selectTideStationSuccess } from '@/features/weather/tides/tidesState';
import { EVENTS } from './eventNames';
import { type EventMapEntry, type EventParams, getPayload } from './eventRow';
import { selectedPlaceParams } from './placeParams';
import { planningAutorouteEdited, planningAutorouteEditViewed } from './planningActions';
import { copied, having, row, screenParams, screenRow, storedItem } from './rows';
import { PARAMS, REDUX_ACTIONS, REDUX_KEYS, REDUX_VALUES } from './vocabulary';

/**
 * Gives { filterPayload: { key: 'mode', value: mode } }. Three rows below listen to SET_ROOT_MODE,
 * and this condition is all that separates them: without it, a change to the measuring mode would
 * also fit the weather rows.
 */
const inMode = (mode: string) => having(REDUX_KEYS.ROOT_MODE, mode);

/**
 * Request, success and failure share this function because it ignores the action. It describes the
 * waypoints and the depth threshold as the state holds them when the event is built, so an event
 * about an answer does not tell what the answer contained.
 */
const autoRouteRequestDetails = (_action: UnknownAction, state: RootState): EventParams => {
  // Coordinates come with longitude first, and the text keeps that order: a waypoint of [10.5,
  // 59.9] becomes "[10.5, 59.9]". Swapping the two names would still give plausible numbers, so
  // the mistake would be hard to notice.
  const waypoints = getAutoRouteWaypoints(state).map(
    ({ coordinates: [longitude, latitude] }) => `[${longitude}, ${latitude}]`,
  );
  // Waypoints are joined by a comma without a space. With [10.5, 59.9], [10.6, 59.8] and a
  // threshold of 3, the text is "Route: [[10.5, 59.9],[10.6, 59.8]] D: 3"; without waypoints it is
  // "Route: [] D: 3".
  return { details: `Route: [${waypoints.join(',')}] D: ${getAutoRouteDepthThresholdSetting(state)}` };
};

/**
 * Serves both the change of overlay and the switch to a wind mode. An overlayType in the payload
 * wins; if it is null or undefined, the type comes from the state, so a mode change that names no
 * overlay still tells one. The referrer depends only on whether something is selected, not on what
 * it is.
 */
const weatherLayerParams = (action: UnknownAction, state: RootState): EventParams => ({
  type: getPayload(action).overlayType ?? getOverlayType(state),
  category: 'WEATHER',
  referrer: haveSelection(state) ? 'route' : 'chart',
});

/**
 * The row that uses this listens to the opening of the save screen, so the time is taken from the
 * route editor's state and not from the navigation action.
 */
const chosenDepartureTime = (_action: UnknownAction, state: RootState): EventParams => {
  const time = getRouteDepartureTime(state);
  // The key is present in either case, with null for a route that has no time yet; a zero would
  // also give null. toISOString throws a RangeError on an invalid date, so the state must hold
  // something that Date can read. The result is in UTC, whatever the time zone of the phone.
  return { departure_time: time ? new Date(time).toISOString() : null };
};

/**
 * Describes what a short press selected. The row's condition has already left out long presses, so
 * nothing here looks at isLongPressSelection.
 */
const selectedItemParams = (action: UnknownAction): EventParams => {
  // The match narrows the action's type, so that payload.item can be read without a cast. Another
  // action gives null, and the event then has an undefined name and category and is_enriched 'no'.
  const item = selectItemSuccess.match(action) ? action.payload.item : null;
  // A new place is reported as 'Cursor', any other item under its own item_type. For is_enriched
  // the order of the tests matters: "in" throws on null, so item is checked first, and the last
  // test turns a navilyData that is present but null into 'no'. The value is one of two strings,
  // not a boolean.
  return {
    name: item?.item_type === PLACE_TYPES.NEW_PLACE ? 'Cursor' : item?.item_type,
    category: item?.category_id,
    is_enriched: item && 'navilyData' in item && item.navilyData ? 'navily' : 'no',
  };
};

/**
 * The left side names the event's parameter, the right side the payload's field. Only these two
 * fields are passed on, and one that the payload lacks stays as a key with the value undefined.
 */
export const selectOfflineMapsParams = copied({ timeToDownload: 'timeToDownload', size: 'size' });

/**
 * The three contribution rows hold this same object, not copies of it, so changing it in place for
 * one event would change it for the others too.
 */
const contribution = { variant: PARAMS.VARIANT.DEFAULT };

/** The chart, what lies on it, and what users plan with it. */
export const MAP_ROWS: readonly EventMapEntry[] = [
  row(
    REDUX_ACTIONS.SET_OVERLAY_SELECTOR_VISIBLE,
    EVENTS.MAP_LAYERS_PANEL.MAP_LAYERS_PANEL_VIEWED,
    undefined,
    having(REDUX_KEYS.SEGMENT_EVENT, true),
  ),

  row(REDUX_ACTIONS.GET_AUTOROUTE_REQUEST, EVENTS.AUTO_ROUTE.ROUTE_REQUESTED, autoRouteRequestDetails),
  row(REDUX_ACTIONS.GET_AUTOROUTE_SUCCESS, EVENTS.AUTO_ROUTE.ROUTE_SUCCEEDED, autoRouteRequestDetails),
  row(REDUX_ACTIONS.GET_AUTOROUTE_FAILURE, EVENTS.AUTO_ROUTE.ROUTE_FAILED, autoRouteRequestDetails),
  row(
    REDUX_ACTIONS.AUTOROUTE_START_NAVIGATION,
    EVENTS.AUTO_ROUTE.ROUTE_NAVIGATE,
    selectedPlaceParams,
    having(REDUX_KEYS.IS_AUTO_ROUTE, true),
  ),
  row(planningAutorouteEditViewed.type, EVENTS.PLANNING.AUTOROUTE_EDIT_VIEWED),
  row(planningAutorouteEdited.type, EVENTS.PLANNING.AUTOROUTE_EDITED),

  row(REDUX_ACTIONS.WEATHER_OVERLAY, EVENTS.WEATHER_OVERLAY.LAYER_ENABLED, weatherLayerParams),
  row(
    REDUX_ACTIONS.SET_ROOT_MODE,
    EVENTS.WEATHER_OVERLAY.LAYER_ENABLED,
    weatherLayerParams,
    inMode(ROOT_MODE.AUTO_ROUTE_WIND_OVERLAY),
  ),
  row(
    REDUX_ACTIONS.SET_ROOT_MODE,
    EVENTS.WEATHER_OVERLAY.LAYER_ENABLED,
    weatherLayerParams,
    inMode(ROOT_MODE.WIND_OVERLAY),
  ),
  row(
    ruroWeatherViewed.type,
    EVENTS.WEATHER_ALONG_THE_ROUTE.WEATHER_VIEWED,
    copied({ referrer: 'referrer' }),
  ),

  screenRow(
    REDUX_VALUES.WEATHER_PREFERENCES_SCREEN,
    EVENTS.WEATHER_PREFERENCES.VIEWED_WEATHER_PREFERENCES,
    (action) => ({ referrer: screenParams(action).referrer }),
  ),
  row(
    REDUX_ACTIONS.WEATHER_PREFERENCES_CHANGED_ANALYTICS,
    EVENTS.WEATHER_PREFERENCES.WEATHER_PREFERENCES_CHANGED,
    getPayload,
  ),
  screenRow(REDUX_VALUES.WEATHER_MAIN_SCREEN, EVENTS.WEATHER.WEATHER_OPENED),
  screenRow(REDUX_VALUES.WEATHER_SEARCH_SCREEN, EVENTS.WEATHER.WEATHER_SEARCH_OPEN),

  row(
    REDUX_ACTIONS.DOWNLOAD_MAPS_SUCCEEDED,
    EVENTS.DOWNLOAD.DOWNLOAD_MAPS_SUCCEEDED,
    selectOfflineMapsParams,
  ),
  screenRow(REDUX_VALUES.DOWNLOAD_MAPS_SCREEN, EVENTS.DOWNLOAD.DOWNLOAD_MAPS_VIEWED),
  // The reports have always called it so, though it comes when an area is complete.
  row(REDUX_ACTIONS.START_MAPS_DOWNLOAD, EVENTS.DOWNLOAD.DOWNLOAD_MAPS_STARTED),

  screenRow(REDUX_VALUES.ROUTES_EDIT_SCREEN, EVENTS.ROUTES.VIEWED_CREATE_ROUTE),
  screenRow(REDUX_VALUES.ROUTES_SAVE_SCREEN, EVENTS.ROUTES.VIEWED_ROUTES_SAVE, chosenDepartureTime),
  row(REDUX_ACTIONS.POST_ROUTE_SUCCESS, EVENTS.ROUTES.CREATED_ROUTE, (action) => ({
    departure_time: storedItem(action).departure_time,
  })),
  row(routeStarted.type, EVENTS.ROUTE.STARTED, selectedPlaceParams),
  row(routeSaved.type, EVENTS.ROUTE.SAVED, getPayload),
  row(routeFirstLegCreated.type, EVENTS.ROUTE.FIRST_LEG_CREATED, getPayload),
  row(routePointRenamed.type, EVENTS.ROUTE.POINT_RENAMED),

  row(REDUX_ACTIONS.SET_MAP_OPTIONS, EVENTS.MAP_SELECTION.SET_MAP_OPTIONS),
  row(
    REDUX_ACTIONS.ADD_MAP_STYLE_TYPE,
    EVENTS.MAP_SELECTION.MAP_LAYER_ENABLED,
    copied({ type: 'mapStyleType' }),
  ),
  row(
    REDUX_ACTIONS.REMOVE_MAP_STYLE_TYPE,
    EVENTS.MAP_SELECTION.MAP_LAYER_DISABLED,
    copied({ type: 'mapStyleType' }),
  ),
  row(
    REDUX_ACTIONS.SET_CRUISING_GUIDE_VISIBLE,
    EVENTS.MAP_SELECTION.SET_CRUISING_GUIDE_VISIBLE,
    (action) => ({ cruising_guide: getPayload(action).visible === MAP_DETAIL_STATES.ENABLED }),
  ),

  row(REDUX_ACTIONS.ENABLED_TRAFFIC, EVENTS.RADAR.ENABLED_TRAFFIC),
  row(REDUX_ACTIONS.DISABLED_TRAFFIC, EVENTS.RADAR.DISABLED_TRAFFIC),
  screenRow(REDUX_VALUES.RADAR_ENABLED_SCREEN, EVENTS.RADAR.RADAR_ENABLED_SCREEN),

  row(REDUX_ACTIONS.RECORDING_TRACK, EVENTS.TRACKS.RECORDING_TRACK),
  row(REDUX_ACTIONS.SAVE_TRACK, EVENTS.TRACKS.TRACK_SAVED),

  screenRow(REDUX_VALUES.SEARCH_MAIN_SCREEN, EVENTS.SEARCH.SEARCH_MENU_OPEN),
  row(REDUX_ACTIONS.SEARCH_SUCCEEDED, EVENTS.SEARCH.SEARCH_SUCCEEDED, getPayload),
  row(REDUX_ACTIONS.OPEN_SEARCH_BY_COORDINATES, EVENTS.COORDINATES.SEARCH_OPEN),
  row(REDUX_ACTIONS.COORDINATES_BACK_BUTTON_PRESSED, EVENTS.COORDINATES.BACK_BUTTON),
  row(REDUX_ACTIONS.SELECTED_SEARCHED_COORDINATES, EVENTS.COORDINATES.SELECT_COORDINATES),
  row(REDUX_ACTIONS.SET_CATEGORY_SEARCH, EVENTS.CATEGORY_SEARCH.CATEGORY_SELECTED, getPayload),

  row(REDUX_ACTIONS.SET_VISIBLE_HINT, EVENTS.GUIDE.GUIDE_ITEM_VIEWED),

  row(REDUX_ACTIONS.HOME_HARBOR_EDIT_VIEWED, EVENTS.HOME_HARBOR.HOME_HARBOR_EDIT_VIEWED),
  row(REDUX_ACTIONS.HOME_HARBOR_SET, EVENTS.HOME_HARBOR.HOME_HARBOR_SET),
  row(REDUX_ACTIONS.SAVE_HOME_HARBOR, EVENTS.HOME_HARBOR.HOME_HARBOR_SAVED),
  row(REDUX_ACTIONS.DELETE_HOME_HARBOR, EVENTS.HOME_HARBOR.HOME_HARBOR_DELETED),

  screenRow(
    REDUX_VALUES.PUBLIC_PLACE_CONTRIBUTE_INITIAL,
    EVENTS.PUBLIC_PLACES_CONTRIBUTION.PUBLIC_PLACE_CONTRIBUTE_VIEWED,
    contribution,
  ),
  screenRow(
    REDUX_VALUES.PUBLIC_PLACE_CONTRIBUTE_DETAILS,
    EVENTS.PUBLIC_PLACES_CONTRIBUTION.PUBLIC_PLACE_CONTRIBUTE_DETAILS,
    contribution,
  ),
  row(
    REDUX_ACTIONS.SET_PUBLIC_PLACE_CREATION_SUCCESS,
    EVENTS.PUBLIC_PLACES_CONTRIBUTION.PUBLIC_PLACE_CONTRIBUTE_SUCCESS,
    contribution,
  ),

  row(
    REDUX_ACTIONS.SET_ROOT_MODE,
    EVENTS.MEASURE_DISTANCE.TOOL_VIEWED,
    undefined,
    inMode(ROOT_MODE.MEASURE_DISTANCE),
  ),
  row(REDUX_ACTIONS.MEASURE_DISTANCE_ADD_POINTS, EVENTS.MEASURE_DISTANCE.POINT_ADDED),
  row(REDUX_ACTIONS.MEASURE_DISTANCE_ADD_POINT, EVENTS.MEASURE_DISTANCE.POINT_ADDED),

  row(
    REDUX_ACTIONS.MAP_ITEM_SELECTED,
    EVENTS.SELECTION.SHORT_PRESS,
    selectedItemParams,
    having(REDUX_KEYS.LONG_PRESS_SELECTION, false),
  ),

  row(selectTideStationSuccess.type, EVENTS.TIDES_AND_CURRENTS.TIDE_STATION_VIEWED, (action) => {
    // The match gives the payload its type before tideStationInfo is read; an action of another
    // type leaves the station undefined.
    const station = selectTideStationSuccess.match(action) ? action.payload.tideStationInfo : undefined;
    // Without a station both keys remain, each undefined, instead of the function throwing. The
    // station's name is renamed on the way, so that it reads as station_name in the event.
    return { station_id: station?.station_id, station_name: station?.name };
  }),

  row(REDUX_ACTIONS.DEPTH_SHADING_PRESET_SAVED, EVENTS.DEPTH_SHADING.PRESET_SAVED),
  screenRow(REDUX_VALUES.DEPTH_SHADING_LIST_SCREEN, EVENTS.DEPTH_SHADING.PRESET_LIST_VIEWED),
  row(
    REDUX_ACTIONS.DEPTH_SHADING_ENABLED,
    EVENTS.DEPTH_SHADING.PRESETS_ENABLED,
    undefined,
    having(REDUX_KEYS.IS_ENABLED, true),
  ),

  row(REDUX_ACTIONS.TELVAR_SERVER_STARTED_AFTER_BACKGROUND, EVENTS.TELVAR.TELVAR_BACKGROUND_ERROR),
  row(REDUX_ACTIONS.TELVAR_SERVER_STARTED_AFTER_OFFLINE, EVENTS.TELVAR.TELVAR_OFFLINE_ERROR),
  // Without a chart, the engine is started anew every second.
  row(setInitializeTelvarError.type, EVENTS.TELVAR.TELVAR_INIT_ERROR, getPayload, {
    // Decides by the error alone whether the event is told; other fields of the payload have no
    // say, though getPayload still sends them along. row() spreads this filter next to the action
    // type in reduxEvent.
    filter: (action) => isNewFailure(getPayload(action).error),
  }),

  row(
    REDUX_ACTIONS.SET_ANCHORING_ALARM_IS_ENABLED,
    EVENTS.ANCHORING_ALARM.SET_ANCHORING_ALARM_IS_ENABLED,
    copied({ anchoringAlarmIsEnabled: 'anchoringAlarmIsEnabled' }),
  ),
  row(
    REDUX_ACTIONS.ANCHORING_ALARM_TRIGGERED_ANALYTICS,
    EVENTS.ANCHORING_ALARM.ANCHORING_ALARM_TRIGGERED_ANALYTICS,
    copied({ reason: 'reason' }),
  ),
  row(
    REDUX_ACTIONS.ANCHORING_ALARM_SETTINGS_CHANGE_ANALYTICS,
    EVENTS.ANCHORING_ALARM.ANCHORING_ALARM_SETTINGS_CHANGE_ANALYTICS,
    copied({ fieldName: 'fieldName', value: 'value' }),
  ),
  row(
    REDUX_ACTIONS.ANCHORING_ALARM_SETTINGS_CHANGE_REJECT_ANALYTICS,
    EVENTS.ANCHORING_ALARM.ANCHORING_ALARM_SETTINGS_CHANGE_REJECT_ANALYTICS,
    getPayload,
  ),
];
