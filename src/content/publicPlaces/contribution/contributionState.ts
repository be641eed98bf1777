import { createAction, createReducer, isAnyOf } from '@reduxjs/toolkit';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { logoutSuccess } from '@/core/session/authActions';
import type { RootState } from '@/core/store/types';
import type { Position } from '@/measures/geodesy';
import type { NewPublicPlace, TagChoice } from '../contributedPlace';
import type { PublicPlace } from '../publicPlace';
import type { CategoryChoice } from '../publicPlaceFields';

export const PUBLIC_PLACES_CONTRIBUTE_ACTION_TYPES = {
  SET_PUBLIC_PLACE_NAME: 'PUBLIC_PLACES/SET_PUBLIC_PLACE_NAME',
  SET_PUBLIC_PLACE_CATEGORY: 'PUBLIC_PLACES/SET_PUBLIC_PLACE_CATEGORY',
  SET_PUBLIC_PLACE_COORDINATES: 'PUBLIC_PLACES/SET_PUBLIC_PLACE_COORDINATES',
  SET_PUBLIC_PLACE_INTRODUCTION: 'PUBLIC_PLACES/SET_PUBLIC_PLACE_INTRODUCTION',
  SET_PUBLIC_PLACE_INITIAL_STATE: 'PUBLIC_PLACES/SET_PUBLIC_PLACE_INITIAL_STATE',
  SET_PUBLIC_PLACE_CREATION_SUCCESS: 'PUBLIC_PLACES/SET_PUBLIC_PLACE_CREATION_SUCCESS',
  CREATE_PUBLIC_PLACE_REQUEST: 'PUBLIC_PLACES/CREATE_PUBLIC_PLACE_REQUEST',
  CREATE_PUBLIC_PLACE_SUCCESS: 'PUBLIC_PLACES/CREATE_PUBLIC_PLACE_SUCCESS',
  CREATE_PUBLIC_PLACE_FAILURE: 'PUBLIC_PLACES/CREATE_PUBLIC_PLACE_FAILURE',
  SET_PUBLIC_PLACE_SUGGEST_ITEM: 'PUBLIC_PLACES/SET_PUBLIC_PLACE_SUGGEST_ITEM',
  PUBLIC_PLACE_SUGGEST_CHANGE_REQUEST: 'PUBLIC_PLACES/PUBLIC_PLACE_SUGGEST_CHANGE_REQUEST',
  PUBLIC_PLACE_SUGGEST_CHANGE_SUCCESS: 'PUBLIC_PLACES/PUBLIC_PLACE_SUGGEST_CHANGE_SUCCESS',
  PUBLIC_PLACE_SUGGEST_CHANGE_FAILURE: 'PUBLIC_PLACES/PUBLIC_PLACE_SUGGEST_CHANGE_FAILURE',
} as const;
const types = PUBLIC_PLACES_CONTRIBUTE_ACTION_TYPES;

/** A place as far as its form has been filled in. */
export type PlaceInTheMaking = Partial<NewPublicPlace>;

export const setPublicPlaceName = createAction(types.SET_PUBLIC_PLACE_NAME, (name: string) => ({
  payload: { name },
}));
export const setPublicPlaceCategory = createAction(
  types.SET_PUBLIC_PLACE_CATEGORY,
  (category: CategoryChoice, tags: TagChoice[]) => ({ payload: { category, tags } }),
);
export const setPublicPlaceCoordinates = createAction(
  types.SET_PUBLIC_PLACE_COORDINATES,
  (coordinates: Position) => ({ payload: { coordinates } }),
);
export const setPublicPlaceIntroduction = createAction(
  types.SET_PUBLIC_PLACE_INTRODUCTION,
  (description: string, phone_number: string, website: string) => ({
    payload: { description, phone_number, website },
  }),
);
/** Forgets the place, not what has become of the last one. */
export const setPublicPlaceInitialState = createAction(types.SET_PUBLIC_PLACE_INITIAL_STATE);
/** For analytics alone. */
export const setPublicPlaceCreationSuccess = createAction(types.SET_PUBLIC_PLACE_CREATION_SUCCESS);
export const createPublicPlaceRequest = createAction(
  types.CREATE_PUBLIC_PLACE_REQUEST,
  (newPlace: PlaceInTheMaking) => ({ payload: { newPlace } }),
);
export const createPublicPlaceSuccess = createAction(
  types.CREATE_PUBLIC_PLACE_SUCCESS,
  (place: PublicPlace) => ({ payload: { place } }),
);
const withError = (error: unknown) => ({ payload: { error } });
export const createPublicPlaceFailure = createAction(types.CREATE_PUBLIC_PLACE_FAILURE, withError);
export const setPublicPlaceSuggestItem = createAction(
  types.SET_PUBLIC_PLACE_SUGGEST_ITEM,
  (place: SelectedItem) => ({ payload: { place } }),
);
export const publicPlaceSuggestChangeRequest = createAction(types.PUBLIC_PLACE_SUGGEST_CHANGE_REQUEST);
export const publicPlaceSuggestChangeSuccess = createAction(
  types.PUBLIC_PLACE_SUGGEST_CHANGE_SUCCESS,
  (res: unknown) => ({ payload: { res } }),
);
export const publicPlaceSuggestChangeFailure = createAction(
  types.PUBLIC_PLACE_SUGGEST_CHANGE_FAILURE,
  withError,
);

interface ContributionState {
  newPlace?: PlaceInTheMaking;
  /** As the cloud has answered. */
  createdPlace?: PublicPlace;
  /** A place that is there already, where the user says that it lies. */
  selectedPlace?: SelectedItem;
  error?: unknown;
  loading: boolean;
}
const initialState: ContributionState = { loading: false };

const withFields = (state: ContributionState, fields: PlaceInTheMaking): ContributionState => ({
  ...state,
  newPlace: { ...state.newPlace, ...fields },
});

export const publicPlacesContributeReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(logoutSuccess, () => initialState)
    .addCase(setPublicPlaceCoordinates, (state, { payload: { coordinates } }) =>
      withFields(state, { geometry: { coordinates } }),
    )
    .addCase(setPublicPlaceInitialState, (state) => ({ ...state, newPlace: undefined }))
    .addCase(createPublicPlaceSuccess, (state, { payload: { place } }) => ({
      ...state,
      loading: false,
      createdPlace: place,
    }))
    .addCase(setPublicPlaceSuggestItem, (state, { payload: { place } }) => ({
      ...state,
      selectedPlace: place,
    }))
    .addCase(publicPlaceSuggestChangeSuccess, (state) => ({ ...state, loading: false }))
    .addMatcher(
      isAnyOf(setPublicPlaceName, setPublicPlaceCategory, setPublicPlaceIntroduction),
      (state, { payload }) => withFields(state, payload),
    )
    .addMatcher(isAnyOf(createPublicPlaceRequest, publicPlaceSuggestChangeRequest), (state) => ({
      ...state,
      loading: true,
    }))
    .addMatcher(
      isAnyOf(createPublicPlaceFailure, publicPlaceSuggestChangeFailure),
      (state, { payload: { error } }) => ({ ...state, loading: false, error }),
    );
});

const NO_TAGS: TagChoice[] = [];
const getNewPlace = ({ publicPlacesContribute }: RootState) => publicPlacesContribute.newPlace;
export const getNewPlaceName = (state: RootState) => getNewPlace(state)?.name ?? '';
export const getNewPlaceCategory = (state: RootState) => getNewPlace(state)?.category;
export const getNewPlaceCategoryTags = (state: RootState) => getNewPlace(state)?.tags ?? NO_TAGS;
export const getNewPlaceDescription = (state: RootState) => getNewPlace(state)?.description ?? '';
export const getNewPlacePhone = (state: RootState) => getNewPlace(state)?.phone_number ?? '';
export const getNewPlaceWebsite = (state: RootState) => getNewPlace(state)?.website ?? '';
export const getNewPlaceGeometry = (state: RootState) => getNewPlace(state)?.geometry;
export const getNewPlaceIsLoading = (state: RootState) => state.publicPlacesContribute.loading;
export const getSelectedPlace = (state: RootState) => state.publicPlacesContribute.selectedPlace;
