/*
 * Keeps the place of the sheet over the chart, and the look of the add button in data management.
 * The position mostly follows actions that belong to others: selecting puts it at the bottom,
 * while clearing the selection or setting the transport mode closes it. The offset and the button
 * change only through the actions defined here. Readers go through the selectors at the end, one
 * of which checks the position against the selection once more.
 */
import { createAction, createReducer, isAnyOf } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';
import {
  clearSelection,
  selectItemFailure,
  selectItemRequest,
  selectItemSuccess,
} from '../selection/selectionActions';
import { haveSelection } from '../selection/selectionSelectors';

export const BOTTOM_SHEET_ACTION_TYPES = {
  SET_POSITION: 'BOTTOM_SHEET/SET_POSITION',
  SET_OFFSETS: 'BOTTOM_SHEET/SET_OFFSETS',
  SET_OFFSET: 'BOTTOM_SHEET/SET_OFFSET',
  SET_VISIBILITY: 'BOTTOM_SHEET/SET_VISIBILITY',
  SET_ADD_BUTTON_ANIMATION_STATE: 'BOTTOM_SHEET/SET_ADD_BUTTON_ANIMATION_STATE',
  SET_IS_ADD_BUTTON_VISIBLE: 'BOTTOM_SHEET/SET_IS_ADD_BUTTON_VISIBLE',
} as const;
const types = BOTTOM_SHEET_ACTION_TYPES;

interface Offsets {
  top: number;
  middle: number;
  bottom: number;
  closed: number;
}
type AddButtonAnimationState = 'show' | 'hide';

const setPosition = createAction<{ position: string }>(types.SET_POSITION);
const setOffsets = createAction<{ offsets: Offsets }>(types.SET_OFFSETS);
/** The sheet has come to rest: how far it reaches up over the chart. */
export const setOffset = createAction(types.SET_OFFSET, (offset: number) => ({ payload: { offset } }));
/**
 * The prepare function lets callers pass the bare value, while the reducer gets it as a named
 * field of the payload.
 */
export const setAddButtonAnimationState = createAction(
  types.SET_ADD_BUTTON_ANIMATION_STATE,
  (state: AddButtonAnimationState) => ({ payload: { state } }),
);
export const setIsAddButtonVisible = createAction(types.SET_IS_ADD_BUTTON_VISIBLE, (isVisible: boolean) => ({
  payload: { isVisible },
}));

interface BottomSheetState {
  /** Follows the selection: "closed" or "bottom". */
  position: string;
  offsets: Offsets;
  /** Points from the lower edge of the map, less what stands on top of the sheet. */
  offset: number;
  /** The button that adds an item to a list of data management. */
  dataManagement: { addButtonAnimationState: AddButtonAnimationState; isAddButtonVisible: boolean };
}

const initialState: BottomSheetState = {
  position: 'closed',
  offsets: { top: 0, middle: 0, bottom: 0, closed: 0 },
  offset: 0,
  dataManagement: { addButtonAnimationState: 'show', isAddButtonVisible: true },
};

export const bottomSheetReducer = createReducer(initialState, (builder) => {
  // Redux Toolkit wants every `addCase` before the first `addMatcher` and throws otherwise, so new
  // cases belong above the matcher.
  builder
    .addCase(setPosition, (state, { payload }) => {
      state.position = payload.position;
    })
    .addCase(setOffset, (state, { payload }) => {
      state.offset = payload.offset;
    })
    // Field by field: equal offsets leave the slice as it is.
    .addCase(setOffsets, (state, { payload }) => {
      Object.assign(state.offsets, payload.offsets);
    })
    .addCase(setAddButtonAnimationState, (state, { payload }) => {
      state.dataManagement.addButtonAnimationState = payload.state;
    })
    .addCase(setIsAddButtonVisible, (state, { payload }) => {
      state.dataManagement.isAddButtonVisible = payload.isVisible;
    })
    .addCase(clearSelection, (state) => {
      // Only the position changes. `offset` keeps its last value until `setOffset` reports
      // another.
      state.position = 'closed';
    })
    .addCase('MAP/SET_TRANSPORT_MODE', (state) => {
      // Matched by the bare type string, so the compiler won't notice if that action is renamed;
      // the sheet would then just stay where it is.
      state.position = 'closed';
    })
    .addMatcher(isAnyOf(selectItemRequest, selectItemFailure, selectItemSuccess), (state) => {
      // A failed selection leaves the sheet at the bottom too. An answer that comes after
      // `clearSelection` sets the position to "bottom" again.
      state.position = 'bottom';
    });
});

export const getBottomSheetState = (state: RootState) => state.bottomSheet;
/**
 * The selection has the last word: with a stored position of "bottom" and nothing selected, this
 * gives "closed".
 */
export const getDerivedBottomSheetPosition = (state: RootState) =>
  haveSelection(state) ? state.bottomSheet.position : 'closed';
/**
 * Unlike the position, this is the stored number as it is, whether or not anything is selected.
 */
export const getBottomSheetOffset = (state: RootState) => state.bottomSheet.offset;
export const getAddButtonAnimationState = (state: RootState) =>
  state.bottomSheet.dataManagement.addButtonAnimationState;
export const getIsAddButtonVisible = (state: RootState) =>
  state.bottomSheet.dataManagement.isAddButtonVisible;
