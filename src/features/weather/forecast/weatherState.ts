import { createAction, createReducer } from '@reduxjs/toolkit';
import { setConnection } from '@/core/deviceState/connectivity';
import type { RootState } from '@/core/store/types';
import type { Position } from '@/measures/geodesy';
import type { MarineRecord } from './marineForecast';
import type { MetRecord } from './metForecast';

export const WEATHER_ACTION_TYPES = {
  GET_WEATHER_MET_REQUEST: 'WEATHER/GET_WEATHER_MET_REQUEST',
  GET_WEATHER_MET_SUCCESS: 'WEATHER/GET_WEATHER_MET_SUCCESS',
  GET_WEATHER_MET_FAILURE: 'WEATHER/GET_WEATHER_MET_FAILURE',
  SET_PENDING_WEATHER_MET_LOCATION_KEYS: 'WEATHER/SET_PENDING_WEATHER_MET_LOCATION_KEYS',
  GET_WEATHER_WORLD_ONLINE_REQUEST: 'WEATHER/GET_WEATHER_WORLD_ONLINE_REQUEST',
  GET_WEATHER_WORLD_ONLINE_SUCCESS: 'WEATHER/GET_WEATHER_WORLD_ONLINE_SUCCESS',
  GET_WEATHER_WORLD_ONLINE_FAILURE: 'WEATHER/GET_WEATHER_WORLD_ONLINE_FAILURE',
  SET_PENDING_WEATHER_WORLD_ONLINE_LOCATION_KEYS: 'WEATHER/SET_PENDING_WEATHER_WORLD_ONLINE_LOCATION_KEYS',
  SET_SEARCH_WEATHER_LOCATION: 'WEATHER/SET_SEARCH_WEATHER_LOCATION',
} as const;
const types = WEATHER_ACTION_TYPES;

const withData = <Data>(data: Data) => ({ payload: { data } });
const withError = (error: unknown) => ({ payload: { error } });
const withPendingKeys = (pendingLocationKeys: string[]) => ({ payload: { pendingLocationKeys } });

export const getWeatherMetRequest = createAction(types.GET_WEATHER_MET_REQUEST, withData<string>);
/** Brings the whole new list, as the marine forecast's does. */
export const getWeatherMetSuccess = createAction(types.GET_WEATHER_MET_SUCCESS, withData<MetRecord[]>);
export const getWeatherMetFailure = createAction(types.GET_WEATHER_MET_FAILURE, withError);
export const setPendingWeatherMetLocationKeys = createAction(
  types.SET_PENDING_WEATHER_MET_LOCATION_KEYS,
  withPendingKeys,
);
export const getWeatherWorldOnlineRequest = createAction(
  types.GET_WEATHER_WORLD_ONLINE_REQUEST,
  withData<Position>,
);
export const getWeatherWorldOnlineSuccess = createAction(
  types.GET_WEATHER_WORLD_ONLINE_SUCCESS,
  withData<MarineRecord[]>,
);
export const getWeatherWorldOnlineFailure = createAction(types.GET_WEATHER_WORLD_ONLINE_FAILURE, withError);
export const setPendingWeatherWorldOnlineLocationKeys = createAction(
  types.SET_PENDING_WEATHER_WORLD_ONLINE_LOCATION_KEYS,
  withPendingKeys,
);
export const setSearchWeatherLocation = createAction(
  types.SET_SEARCH_WEATHER_LOCATION,
  (searchLocation: Position | null) => ({ payload: { searchLocation } }),
);

export interface WeatherState {
  /** Some request is under way, for whatever place. */
  isMetWeatherLoading: boolean;
  metWeatherError?: unknown;
  metWeatherData?: MetRecord[];
  /** Of the places whose forecast is on its way. */
  pendingMetWeatherLocationKeys: string[];
  isWeatherWorldOnlineLoading: boolean;
  weatherWorldOnlineError?: unknown;
  weatherWorldOnlineData?: MarineRecord[];
  pendingWeatherWorldOnlineLocationKeys: string[];
  /** The place that the user has searched to see its weather. */
  searchLocation?: Position | null;
}

const initialState: WeatherState = {
  isMetWeatherLoading: false,
  pendingMetWeatherLocationKeys: [],
  isWeatherWorldOnlineLoading: false,
  pendingWeatherWorldOnlineLocationKeys: [],
};

export const weatherReducer = createReducer(initialState, (builder) => {
  // New records instead of drafts: a forecast has hundreds of entries.
  builder
    .addCase(getWeatherMetRequest, (state) => ({ ...state, isMetWeatherLoading: true }))
    .addCase(getWeatherMetSuccess, (state, { payload }) => ({
      ...state,
      isMetWeatherLoading: false,
      metWeatherData: payload.data,
      metWeatherError: undefined,
    }))
    .addCase(getWeatherMetFailure, (state, { payload }) => ({
      ...state,
      isMetWeatherLoading: false,
      metWeatherError: payload.error,
    }))
    .addCase(setPendingWeatherMetLocationKeys, (state, { payload }) => ({
      ...state,
      pendingMetWeatherLocationKeys: payload.pendingLocationKeys,
    }))
    .addCase(getWeatherWorldOnlineRequest, (state) => ({ ...state, isWeatherWorldOnlineLoading: true }))
    .addCase(getWeatherWorldOnlineSuccess, (state, { payload }) => ({
      ...state,
      isWeatherWorldOnlineLoading: false,
      weatherWorldOnlineData: payload.data,
      weatherWorldOnlineError: undefined,
    }))
    .addCase(getWeatherWorldOnlineFailure, (state, { payload }) => ({
      ...state,
      isWeatherWorldOnlineLoading: false,
      weatherWorldOnlineError: payload.error,
    }))
    .addCase(setPendingWeatherWorldOnlineLocationKeys, (state, { payload }) => ({
      ...state,
      pendingWeatherWorldOnlineLocationKeys: payload.pendingLocationKeys,
    }))
    .addCase(setSearchWeatherLocation, (state, { payload }) => ({ ...state, ...payload }))
    // Over a line that was lost, a question may take minutes to fail. It keeps nobody from asking anew.
    .addCase(setConnection, (state, { payload }) =>
      payload.isInternetReachable
        ? { ...state, pendingMetWeatherLocationKeys: [], pendingWeatherWorldOnlineLocationKeys: [] }
        : state,
    );
});

export const getMetWeatherDataState = (state: RootState) => state.weather.metWeatherData;
export const getPendingMetWeatherLocationKeys = (state: RootState) =>
  state.weather.pendingMetWeatherLocationKeys;
export const getIsMetWeatherLoading = (state: RootState) => state.weather.isMetWeatherLoading;
export const getWeatherWorldOnlineDataState = (state: RootState) => state.weather.weatherWorldOnlineData;
export const getPendingWeatherWorldOnlineLocationKeys = (state: RootState) =>
  state.weather.pendingWeatherWorldOnlineLocationKeys;
export const getIsWeatherWorldOnlineLoading = (state: RootState) => state.weather.isWeatherWorldOnlineLoading;
export const getIsWeatherLoading = (state: RootState) =>
  getIsMetWeatherLoading(state) || getIsWeatherWorldOnlineLoading(state);
