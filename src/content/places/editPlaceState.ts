import { createAction, createReducer } from '@reduxjs/toolkit';
import type { Position } from '@/app/geodesy';
import type { RootState } from '@/app/store/types';

/** The place that the editor works on. */
export interface EditPlace {
  /** Absent on a new place. */
  id?: string;
  title?: string;
  isTitleValid: boolean;
  categoryId?: string;
  colorId?: number;
  coordinates?: Position;
  isHomeHarbor: boolean;
  description?: string | null;
  /** Metres. */
  depth?: number;
  /** What a place on a track needs to know of it. */
  fromTrack?: Record<string, unknown>;
}

export const EDIT_PLACE_ACTION_TYPES = {
  SET_EDIT_PLACE: 'EDIT_PLACE/SET_EDIT_PLACE',
  RESET: 'EDIT_PLACE/RESET',
} as const;

export const setEditPlace = createAction(
  EDIT_PLACE_ACTION_TYPES.SET_EDIT_PLACE,
  (editPlace: Partial<EditPlace>) => ({ payload: { editPlace } }),
);
export const reset = createAction(EDIT_PLACE_ACTION_TYPES.RESET);

const initialState: EditPlace = { isTitleValid: true, isHomeHarbor: true };

export const editPlaceReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(setEditPlace, (state, { payload }) => ({ ...state, ...payload.editPlace }))
    .addCase(reset, () => initialState);
});

export const getEditPlace = (state: RootState) => state.editPlace;
export const getEditPlaceColorId = (state: RootState) => state.editPlace.colorId;
export const getEditPlaceCategoryId = (state: RootState) => state.editPlace.categoryId;
export const getEditPlaceLocation = (state: RootState) => state.editPlace.coordinates;
export const getIsNewPlace = (state: RootState) => !state.editPlace.id;
