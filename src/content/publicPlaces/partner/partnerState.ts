/*
 * Holds two separate lists of the partner's places in the store: what the latest search brought,
 * and a cache with one entry per id as places are added. A search starts with the loading action
 * and ends with either data or an error. Only the cache survives a restart, after its entries have
 * been checked again.
 */
import { createAction, createReducer } from '@reduxjs/toolkit';
import { GUIDE_PLACE } from '@/core/items/itemShapes';
import { restored } from '@/core/persistence/restoreAction';
import type { RootState } from '@/core/store/types';
import { isRecord } from '@/platform/isRecord';
import type { PublicPlace } from '../publicPlace';
import type { NavilyPlace } from './partnerPlace';

/**
 * The reducer matches on these texts, so each must stay unique within the store.
 */
export const NAVILY_PUBLIC_PLACES_ACTION_TYPES = {
  NAVILY_PUBLIC_PLACES_SET_LOADING: 'NAVILY_PUBLIC_PLACES/SET_LOADING',
  NAVILY_PUBLIC_PLACES_SET_DATA: 'NAVILY_PUBLIC_PLACES/SET_DATA',
  NAVILY_PUBLIC_PLACES_SET_ERROR: 'NAVILY_PUBLIC_PLACES/SET_ERROR',
  NAVILY_PUBLIC_PLACES_ADD_CACHED_PLACE: 'NAVILY_PUBLIC_PLACES/ADD_CACHED_PLACE',
  NAVILY_PUBLIC_PLACES_DELETE_CACHED_PLACES: 'NAVILY_PUBLIC_PLACES/DELETE_CACHED_PLACES',
} as const;
const types = NAVILY_PUBLIC_PLACES_ACTION_TYPES;

/**
 * Comes first in a search: it also clears the error of the one before, which the data action
 * doesn't do.
 */
export const navilyPublicPlacesSetLoading = createAction(types.NAVILY_PUBLIC_PLACES_SET_LOADING);
export const navilyPublicPlacesSetData = createAction(
  types.NAVILY_PUBLIC_PLACES_SET_DATA,
  (data: PublicPlace[]) => ({ payload: { data } }),
);
/**
 * Ends loading but leaves the places found earlier, so there is still something to show after a
 * failure.
 */
export const navilyPublicPlacesSetError = createAction(
  types.NAVILY_PUBLIC_PLACES_SET_ERROR,
  (error: unknown) => ({ payload: { error } }),
);
/**
 * Replaces an entry with the same id and puts the new one last. With 7 in the cache, adding "7"
 * still leaves one entry.
 */
export const addNavilyCachedPlace = createAction(
  types.NAVILY_PUBLIC_PLACES_ADD_CACHED_PLACE,
  (navilyPlace: NavilyPlace) => ({ payload: { navilyPlace } }),
);
/** Brings what is left. */
export const deleteNavilyCachedPlaces = createAction(
  types.NAVILY_PUBLIC_PLACES_DELETE_CACHED_PLACES,
  (places: NavilyPlace[]) => ({ payload: { places } }),
);

interface NavilyPublicPlacesState {
  /** Those around the middle of the chart. */
  navilyPublicPlaces: PublicPlace[];
  /** The partner's places behind the user's bookmarks, so that they needn't be asked for again. */
  cachedPlaces: NavilyPlace[];
  /**
   * True from the loading action until data or an error arrives. It is never restored as true,
   * since restoring starts from the initial state.
   */
  loading: boolean;
  error?: unknown;
}
const initialState: NavilyPublicPlacesState = { navilyPublicPlaces: [], cachedPlaces: [], loading: false };

/** The partner's ids are numbers in some answers and texts in others. */
export const isSamePartnerId = (one?: string | number, other?: string | number) =>
  one !== undefined && String(one) === String(other);

/**
 * The cache is compared by id, so a stored entry without one could never be replaced. The record
 * test comes first because the shape check may give nothing.
 */
const isStoredPlace = (value: unknown): value is NavilyPlace => isRecord(value) && value.id !== undefined;

/**
 * Each case returns a new state object instead of changing the draft. On restoring, a stored part
 * that is missing or has no list of cached places gives an empty cache, and single bad entries are
 * left out without losing the others.
 */
export const navilyPublicPlacesReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(navilyPublicPlacesSetLoading, (state) => ({ ...state, loading: true, error: undefined }))
    .addCase(navilyPublicPlacesSetData, (state, { payload }) => ({
      ...state,
      loading: false,
      navilyPublicPlaces: payload.data,
    }))
    .addCase(navilyPublicPlacesSetError, (state, { payload }) => ({
      ...state,
      loading: false,
      error: payload.error,
    }))
    .addCase(addNavilyCachedPlace, ({ cachedPlaces, ...state }, { payload: { navilyPlace } }) => ({
      ...state,
      cachedPlaces: [...cachedPlaces.filter(({ id }) => !isSamePartnerId(id, navilyPlace.id)), navilyPlace],
    }))
    .addCase(deleteNavilyCachedPlaces, (state, { payload }) => ({ ...state, cachedPlaces: payload.places }))
    // The chart has moved on since: what lay around its middle then is asked for anew.
    .addCase(restored, (_state, { payload: { navilyPublicPlaces: stored } }) => ({
      ...initialState,
      cachedPlaces:
        isRecord(stored) && Array.isArray(stored.cachedPlaces)
          ? stored.cachedPlaces.map((place) => GUIDE_PLACE(place)).filter(isStoredPlace)
          : [],
    }));
});

/**
 * This and the next selector hand out the stored array itself, so its identity changes only when
 * the reducer puts in another list.
 */
export const getNavilyPlacesArray = (state: RootState) => state.navilyPublicPlaces.navilyPublicPlaces;
export const getCachedNavilyPlaces = (state: RootState) => state.navilyPublicPlaces.cachedPlaces;
