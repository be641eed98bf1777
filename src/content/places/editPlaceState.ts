import { createAction, createReducer } from '@reduxjs/toolkit';
import isEqual from 'fast-deep-equal';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import type { RootState } from '@/core/store/types';
import type { Position } from '@/measures/geodesy';
import type { Track } from '../tracks/track';
import type { Place } from './place';

/** What is selected, with what a place may know of itself. */
export type SelectedPlace = SelectedItem & Omit<Place, 'geometry'>;

interface TrackPlaceForm {
  mode: 'new' | 'default';
  /** Of a place that is being made: however often it is sent, it stays one. */
  clientId?: string;
  isSaving?: boolean;
  /** The cloud may have the place, though it hasn't answered. */
  wasSent?: boolean;
}

/** The place that the editor works on. */
export interface EditPlace {
  /** Absent on a new place. */
  id?: string;
  title?: string;
  isTitleValid: boolean;
  /** The cursor has been in the name: from then on it is the user's. */
  isTitleTouched?: boolean;
  categoryId?: string;
  colorId?: number;
  coordinates?: Position;
  isHomeHarbor: boolean;
  description?: string | null;
  /** Metres. */
  depth?: number;
  /** The track that was selected when the form of one of its places opened. */
  track?: Track;
  /** The place is one of that track. Each form has a record of its own, by which a late answer knows it. */
  fromTrack?: TrackPlaceForm;
  /** What was selected when the editor opened. Meanwhile the map may select what another save has brought. */
  item?: SelectedPlace;
  /** What the form said when it opened. */
  opened?: EditPlace;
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

export const isSamePosition = (one: Position | undefined, other: Position | undefined) =>
  one?.[0] === other?.[0] && one?.[1] === other?.[1];

/** The depth belongs to the position: it doesn't move along. */
const merge = (place: EditPlace, changes: Partial<EditPlace>): EditPlace => {
  const isMoved = changes.coordinates && !isSamePosition(changes.coordinates, place.coordinates);
  return { ...place, ...(isMoved && { depth: undefined }), ...changes };
};

export const editPlaceReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(setEditPlace, (state, { payload }) => merge(state, payload.editPlace))
    .addCase(reset, () => initialState);
});

export const getEditPlace = (state: RootState) => state.editPlace;
export const getEditPlaceColorId = (state: RootState) => state.editPlace.colorId;
export const getEditPlaceCategoryId = (state: RootState) => state.editPlace.categoryId;
export const getEditPlaceLocation = (state: RootState) => state.editPlace.coordinates;
export const getIsNewPlace = (state: RootState) => !state.editPlace.id;

const madeByUser = ({ title, description, categoryId, colorId, coordinates, isHomeHarbor }: EditPlace) => [
  title,
  description,
  categoryId,
  colorId,
  coordinates,
  isHomeHarbor,
];
/** The place is new, or the form says something else than when it opened. */
export const getIsPlaceUnsaved = ({ editPlace }: RootState) =>
  !editPlace.id || !editPlace.opened || !isEqual(madeByUser(editPlace), madeByUser(editPlace.opened));
