import { createAction, createReducer, isAnyOf } from '@reduxjs/toolkit';
import type { FeatureCollection } from 'geojson';
import type { RootState } from '@/core/store/types';
import type { Position } from '@/measures/geodesy';
import { type OverlayType, OverlayTypes } from './overlayTypes';

export const WEATHER_OVERLAY_ACTION_TYPES = {
  SET_IS_WIND_OVERLAY_ENABLED: 'WEATHER_OVERLAY/SET_IS_WIND_OVERLAY_ENABLED',
  SET_WIND_OVERLAY_TIME: 'WEATHER_OVERLAY/SET_WIND_OVERLAY_TIME',
  SET_ARROWS_GEO_JSON: 'WEATHER_OVERLAY/SET_ARROWS_GEO_JSON',
  SET_ARROWS_DATA_TO_SHOW: 'WEATHER_OVERLAY/SET_ARROWS_DATA_TO_SHOW',
  RESET_ARROWS: 'WEATHER_OVERLAY/RESET_ARROWS',
  LOAD_ARROWS_REQUEST: 'WEATHER_OVERLAY/LOAD_ARROWS_REQUEST',
  TOGGLE_NO_DATA_WARNING: 'WEATHER_OVERLAY/TOGGLE_NO_DATA_WARNING',
  CACHE_ARROWS_DATA: 'WEATHER_OVERLAY/CACHE_ARROWS_DATA',
  CHANGE_OVERLAY_TYPE: 'WEATHER_OVERLAY/CHANGE_OVERLAY_TYPE',
} as const;
const types = WEATHER_OVERLAY_ACTION_TYPES;

/** How many older tiles stay when one is added. */
export const CHACHED_ARROWS_DATA_CHUNKS_COUNT = 50;

/** As the service sends it; numbers may be texts. */
export interface WindArrow {
  lon: number | string;
  lat: number | string;
  /** Degrees from which it blows. */
  deg: number;
}

interface CachedArrows {
  /** Of a tile at one step of the forecast. */
  key: string;
  data: WindArrow[];
}

interface Corner {
  lon: number;
  lat: number;
}

export interface ArrowsRequest {
  /** Of the map. */
  zoom: number;
  bounds: { sw: Corner; ne: Corner };
  /** Hours since the start of the run. */
  timeIndex: number;
  startHour: string;
  startTime: string;
}

interface WeatherOverlayState {
  /** Milliseconds since 1970 of the weather that is shown; 0 before anybody has chosen. */
  windOverlayTime: number;
  arrowsGeoJson?: FeatureCollection;
  /** The tiles whose arrows are shown. */
  arrowsDataToShow: string[];
  /** Over the chart of the present mode; some modes show the weather without this. */
  isWindOverlayEnabled: boolean;
  /** The chosen time lies beyond the forecast. */
  isNoDataWarningEnabled: boolean;
  /** The oldest first. */
  cachedArrows: CachedArrows[];
  overlayType: OverlayType;
}

export const setIsWindOverlayEnabled = createAction(
  types.SET_IS_WIND_OVERLAY_ENABLED,
  (isWindOverlayEnabled: boolean) => ({ payload: { isWindOverlayEnabled } }),
);
export const setWindOverlayTime = createAction(types.SET_WIND_OVERLAY_TIME, (windOverlayTime: number) => ({
  payload: { windOverlayTime },
}));
export const setArrowsGeoJson = createAction(types.SET_ARROWS_GEO_JSON, (geoJson?: FeatureCollection) => ({
  payload: { geoJson },
}));
export const setArrowsDataToShow = createAction(
  types.SET_ARROWS_DATA_TO_SHOW,
  (arrowsDataToShow: string[]) => ({ payload: { arrowsDataToShow } }),
);
/** Also ends a load that is under way. */
export const resetArrows = createAction(types.RESET_ARROWS, () => ({ payload: {} }));
export const loadArrows = createAction<ArrowsRequest>(types.LOAD_ARROWS_REQUEST);
export const toggleNoDataWarning = createAction(
  types.TOGGLE_NO_DATA_WARNING,
  (isNoDataWarningEnabled: boolean) => ({ payload: { isNoDataWarningEnabled } }),
);
export const cacheArrowsData = createAction<CachedArrows>(types.CACHE_ARROWS_DATA);
export const changeOverlayType = createAction(types.CHANGE_OVERLAY_TYPE, (overlayType: OverlayType) => ({
  payload: { overlayType },
}));

const initialState: WeatherOverlayState = {
  windOverlayTime: 0,
  arrowsDataToShow: [],
  isWindOverlayEnabled: false,
  isNoDataWarningEnabled: false,
  cachedArrows: [],
  overlayType: OverlayTypes.WIND,
};

export const weatherOverlayReducer = createReducer(initialState, (builder) => {
  // New records instead of drafts: there may be thousands of arrows.
  builder
    .addCase(setArrowsGeoJson, (state, { payload }) => ({ ...state, arrowsGeoJson: payload.geoJson }))
    .addCase(resetArrows, (state) => ({ ...state, arrowsGeoJson: undefined, arrowsDataToShow: [] }))
    .addCase(cacheArrowsData, (state, { payload }) => ({
      ...state,
      cachedArrows: [...state.cachedArrows.slice(-CHACHED_ARROWS_DATA_CHUNKS_COUNT), payload],
    }))
    .addMatcher(
      isAnyOf(
        setIsWindOverlayEnabled,
        setWindOverlayTime,
        setArrowsDataToShow,
        toggleNoDataWarning,
        changeOverlayType,
      ),
      (state, { payload }) => ({ ...state, ...payload }),
    );
});

export const getIsWindOverlayEnabled = (state: RootState) => state.weatherOverlay.isWindOverlayEnabled;
export const getWindOverlayTime = (state: RootState) => state.weatherOverlay.windOverlayTime;
export const getArrowsGeoJson = (state: RootState) => state.weatherOverlay.arrowsGeoJson;
export const getArrowsDataToShow = (state: RootState) => state.weatherOverlay.arrowsDataToShow;
export const getIsNoDataWarningEnabled = (state: RootState) => state.weatherOverlay.isNoDataWarningEnabled;
export const getCachedArrows = (state: RootState) => state.weatherOverlay.cachedArrows;
export const getOverlayType = (state: RootState) => state.weatherOverlay.overlayType;
/** Other things than the wind have no direction there. */
export const getShouldShowWindArrows = (state: RootState) =>
  getOverlayType(state) === OverlayTypes.WIND || getOverlayType(state) === OverlayTypes.GUST;

/** Longitudes and latitudes of a view, as an arrow request names them. */
export const toBounds = ([sw, ne]: readonly [Position, Position]): ArrowsRequest['bounds'] => ({
  sw: { lon: sw[0], lat: sw[1] },
  ne: { lon: ne[0], lat: ne[1] },
});
