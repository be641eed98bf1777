import { createAction, createReducer } from '@reduxjs/toolkit';
import type { RootState } from '@/app/store/types';

export const setSearchIsActive = createAction('COORDINATES/SET_SEARCH_STATE', (searchState: boolean) => ({
  payload: { searchState },
}));
export const resetSearchedCoordinates = createAction('COORDINATES/RESET');

const initialState = { isSearchActive: false };

export const searchByCoordinatesReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(setSearchIsActive, (state, { payload }) => {
      state.isSearchActive = payload.searchState;
    })
    .addCase(resetSearchedCoordinates, () => initialState);
});

export const getIsSearchingByCoordinates = (state: RootState) => state.searchByCoordinates.isSearchActive;
