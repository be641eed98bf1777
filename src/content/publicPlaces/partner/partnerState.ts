import { createAction, createReducer } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';
import type { PublicPlace } from '../publicPlaceFeature';
import type { NavilyPlace } from './partnerPlace';

export const NAVILY_PUBLIC_PLACES_ACTION_TYPES = {
  NAVILY_PUBLIC_PLACES_ADD_CACHED_PLACE: 'NAVILY_PUBLIC_PLACES/ADD_CACHED_PLACE',
  NAVILY_PUBLIC_PLACES_DELETE_CACHED_PLACES: 'NAVILY_PUBLIC_PLACES/DELETE_CACHED_PLACES',
} as const;
const types = NAVILY_PUBLIC_PLACES_ACTION_TYPES;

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
  /** Those around the middle of the chart. Nothing loads them yet. */
  navilyPublicPlaces: PublicPlace[];
  /** The partner's places behind the user's bookmarks, so that they needn't be asked for again. */
  cachedPlaces: NavilyPlace[];
}
const initialState: NavilyPublicPlacesState = { navilyPublicPlaces: [], cachedPlaces: [] };

/** The partner's ids are numbers in some answers and texts in others. */
export const isSamePartnerId = (one?: string | number, other?: string | number) =>
  one !== undefined && String(one) === String(other);

export const navilyPublicPlacesReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(addNavilyCachedPlace, ({ cachedPlaces, ...state }, { payload: { navilyPlace } }) => ({
      ...state,
      cachedPlaces: [...cachedPlaces.filter(({ id }) => !isSamePartnerId(id, navilyPlace.id)), navilyPlace],
    }))
    .addCase(deleteNavilyCachedPlaces, (state, { payload }) => ({ ...state, cachedPlaces: payload.places }));
});

export const getNavilyPlacesArray = (state: RootState) => state.navilyPublicPlaces.navilyPublicPlaces;
export const getCachedNavilyPlaces = (state: RootState) => state.navilyPublicPlaces.cachedPlaces;
