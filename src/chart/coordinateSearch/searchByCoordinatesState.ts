/*
 * Keeps the state of a search by coordinates, with the actions, thunks and selectors around it.
 * Inputs use the thunks ending in AndActivateSBC, which switch the search on if it is off and then
 * store the value and its accuracy through two plain actions. Latitude and longitude are
 * independent, so one can be missing while the other is set. Missing is undefined and 0 is a real
 * coordinate, which is why the selectors compare with undefined instead of testing for truth.
 */
import { createAction, createReducer, createSelector } from '@reduxjs/toolkit';
import type { AppThunk, RootState } from '@/core/store/types';
import type { CoordinatesMode } from '@/measures/coordinates';

/**
 * The string isn't always the key with a prefix: RESET_COORDINATES stands for 'COORDINATES/RESET'.
 * Compare with these constants or the action creators, not with a string built from the key.
 */
export const COORDINATES_ACTION_TYPES = {
  SET_LATITUDE: 'COORDINATES/SET_LATITUDE',
  SET_LONGITUDE: 'COORDINATES/SET_LONGITUDE',
  SET_ACCURACY_LATITUDE: 'COORDINATES/SET_ACCURACY_LATITUDE',
  SET_ACCURACY_LONGITUDE: 'COORDINATES/SET_ACCURACY_LONGITUDE',
  SET_SEARCH_STATE: 'COORDINATES/SET_SEARCH_STATE',
  RESET_COORDINATES: 'COORDINATES/RESET',
  PRESS_BACK_BUTTON: 'COORDINATES/PRESS_BACK_BUTTON',
  SELECT_COORDINATES: 'COORDINATES/SELECT_SEARCHED_COORDINATES',
  SELECT_COORDINATES_INPUT_TYPE: 'COORDINATES/SELECT_COORDINATES_INPUT_TYPE',
  SET_VALIDITY_LATITUDE: 'COORDINATES/SET_VALIDITY_LATITUDE',
  SET_VALIDITY_LONGITUDE: 'COORDINATES/SET_VALIDITY_LONGITUDE',
} as const;
const types = COORDINATES_ACTION_TYPES;

/**
 * Called without an argument, it clears the latitude, because the reducer stores the undefined it
 * gets.
 */
export const setCoordinatesLatitude = createAction(types.SET_LATITUDE, (latitude?: number) => ({
  payload: { latitude },
}));
export const setCoordinatesLongitude = createAction(types.SET_LONGITUDE, (longitude?: number) => ({
  payload: { longitude },
}));
/**
 * Travels apart from the value, so whoever changes the latitude has to send the matching accuracy
 * too. setLatitudeInputState does both.
 */
export const setInputAccuracyLatitude = createAction(types.SET_ACCURACY_LATITUDE, (accuracy?: number) => ({
  payload: { accuracy },
}));
export const setInputAccuracyLongitude = createAction(types.SET_ACCURACY_LONGITUDE, (accuracy?: number) => ({
  payload: { accuracy },
}));
export const setSearchIsActive = createAction(types.SET_SEARCH_STATE, (searchState: boolean) => ({
  payload: { searchState },
}));
/**
 * Brings back the whole initial state: it clears both values, forgets the chosen format and ends
 * the search.
 */
export const resetSearchedCoordinates = createAction(types.RESET_COORDINATES);
/**
 * The reducer also sets isSearchActive for this action, so choosing a format starts the search
 * before anything is typed.
 */
export const selectCoordinatesInputType = createAction(
  types.SELECT_COORDINATES_INPUT_TYPE,
  (inputType: CoordinatesMode) => ({ payload: { inputType } }),
);
export const setIsLatitudeValid = createAction(types.SET_VALIDITY_LATITUDE, (isValid: boolean) => ({
  payload: { isValid },
}));
export const setIsLongitudeValid = createAction(types.SET_VALIDITY_LONGITUDE, (isValid: boolean) => ({
  payload: { isValid },
}));
/** These two are for analytics alone. */
export const pressBackButton = createAction(types.PRESS_BACK_BUTTON);
/**
 * The reducer has no case for either of them, so dispatching one leaves the state unchanged.
 */
export const selectCoordinates = createAction(types.SELECT_COORDINATES);

interface SearchByCoordinatesState {
  /** Decimal degrees; missing until something is typed. */
  latitude?: number;
  /**
   * Independent of the latitude: with only one of the two set, the search stands for a line and
   * not for a point.
   */
  longitude?: number;
  /** How many digits were typed behind the whole degrees. */
  inputAccuracyLatitude?: number;
  inputAccuracyLongitude?: number;
  /** The camera follows what is typed. */
  isSearchActive: boolean;
  /** The user's own format until another one is chosen for this search. */
  selectedInputType?: CoordinatesMode;
  /**
   * Reported from outside by setIsLatitudeValid and not worked out from the latitude, so storing a
   * new value doesn't update the flag.
   */
  isLatitudeValid: boolean;
  isLongitudeValid: boolean;
}

/**
 * Both flags begin as true, because a box in which nothing was typed is no mistake.
 */
const initialState: SearchByCoordinatesState = {
  isSearchActive: false,
  isLatitudeValid: true,
  isLongitudeValid: true,
};

/**
 * Each case returns a new object and leaves the draft untouched. Immer throws when a case changes
 * the draft and also returns another value, so keep to one way within a case.
 */
export const searchByCoordinatesReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(setCoordinatesLatitude, (state, { payload }) => ({ ...state, latitude: payload.latitude }))
    .addCase(setCoordinatesLongitude, (state, { payload }) => ({ ...state, longitude: payload.longitude }))
    .addCase(setInputAccuracyLatitude, (state, { payload }) => ({
      ...state,
      inputAccuracyLatitude: payload.accuracy,
    }))
    .addCase(setInputAccuracyLongitude, (state, { payload }) => ({
      ...state,
      inputAccuracyLongitude: payload.accuracy,
    }))
    .addCase(setSearchIsActive, (state, { payload }) => ({ ...state, isSearchActive: payload.searchState }))
    .addCase(selectCoordinatesInputType, (state, { payload }) => ({
      ...state,
      selectedInputType: payload.inputType,
      isSearchActive: true,
    }))
    .addCase(setIsLatitudeValid, (state, { payload }) => ({ ...state, isLatitudeValid: payload.isValid }))
    .addCase(setIsLongitudeValid, (state, { payload }) => ({ ...state, isLongitudeValid: payload.isValid }))
    .addCase(resetSearchedCoordinates, () => initialState);
});

/**
 * Two actions follow each other, so a subscriber can briefly see the new latitude with the old
 * accuracy. Leaving out the accuracy clears it.
 */
export const setLatitudeInputState =
  (latitude?: number, accuracy?: number): AppThunk =>
  (dispatch) => {
    dispatch(setCoordinatesLatitude(latitude));
    dispatch(setInputAccuracyLatitude(accuracy));
  };
export const setLongitudeInputState =
  (longitude?: number, accuracy?: number): AppThunk =>
  (dispatch) => {
    dispatch(setCoordinatesLongitude(longitude));
    dispatch(setInputAccuracyLongitude(accuracy));
  };
/**
 * A second name for the same action creator. The action type is the same, so the reducer and
 * listeners can't tell which name was used.
 */
export const changeCoordinatesInputType = selectCoordinatesInputType;
export const setLatitudeValidation = setIsLatitudeValid;
export const setLongitudeValidation = setIsLongitudeValid;

export const getSearchedCoordinates = (state: RootState) => state.searchByCoordinates;
export const getIsSearchingByCoordinates = (state: RootState) => state.searchByCoordinates.isSearchActive;
/**
 * One axis is enough here, and a typed 0 counts.
 */
export const getIsCoordinateTyped = ({ searchByCoordinates: { latitude, longitude } }: RootState) =>
  latitude !== undefined || longitude !== undefined;
/**
 * Needs both axes, but says nothing about whether they are valid.
 */
export const getAreSearchedCoordinatesComplete = (state: RootState) =>
  state.searchByCoordinates.latitude !== undefined && state.searchByCoordinates.longitude !== undefined;
export const getSbCSelectedType = (state: RootState) => state.searchByCoordinates.selectedInputType;
/**
 * Memoized, because a new object on every call would make useSelector render its component after
 * each action. The input is the whole slice, so a change of accuracy or validity still gives a new
 * object.
 */
export const getSearchedCoordinatesLatAndLong = createSelector(
  getSearchedCoordinates,
  ({ latitude, longitude }) => ({ longitude, latitude }),
);
export const getIsCoordinatesValid = createSelector(
  getSearchedCoordinates,
  ({ isLongitudeValid, isLatitudeValid }) => ({ longitude: isLongitudeValid, latitude: isLatitudeValid }),
);

/**
 * The check avoids an extra action on every keystroke once the search is on.
 */
const activateSearch = (): AppThunk => (dispatch, getState) => {
  if (!getIsSearchingByCoordinates(getState())) {
    dispatch(setSearchIsActive(true));
  }
};
export const setLatitudeInputStateAndActivateSBC =
  (value?: number, accuracy?: number): AppThunk =>
  (dispatch) => {
    // The search is switched on before the value is stored, so whatever reacts to the new latitude
    // already finds the search active.
    dispatch(activateSearch());
    dispatch(setLatitudeInputState(value, accuracy));
  };
export const setLongitudeInputStateAndActivateSBC =
  (value?: number, accuracy?: number): AppThunk =>
  (dispatch) => {
    dispatch(activateSearch());
    dispatch(setLongitudeInputState(value, accuracy));
  };
