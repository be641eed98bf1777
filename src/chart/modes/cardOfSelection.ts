import type { RootReducer, RootState } from '@/core/store/types';
import { clearSelection } from '../selection/selectionActions';
import { INSPECTOR_MODES, isDataManagementMode, ROOT_MODE, type RootMode } from './rootModes';

/** Sheets from which a press on the chart or in a list opens a card. */
const opensCards = (mode: RootMode) =>
  mode === ROOT_MODE.ACTIVITY || mode === ROOT_MODE.CATEGORY_SEARCH || isDataManagementMode(mode);

/** A card without an item would be an empty screen. */
const withoutCards = (state: RootState): RootState => {
  const { mapOverlay } = state;
  const left = mapOverlay.rootModeStack.filter((mode) => !INSPECTOR_MODES.includes(mode));
  if (left.length === mapOverlay.rootModeStack.length) {
    return state;
  }
  const rootMode = left.at(-1) ?? ROOT_MODE.ACTIVITY;
  const params = rootMode === mapOverlay.rootMode ? mapOverlay.params : {};
  const rootModeStack = left.length > 0 ? left : [rootMode];
  return { ...state, mapOverlay: { ...mapOverlay, rootMode, rootModeStack, params } };
};

/**
 * Stands around the reducers, because many ways lead out of a card, an editor or a mode: whoever comes back to a sheet has
 * nothing selected any more, or the chart would be deaf and hide their places; and where nothing is selected no card stays.
 * At once, for some select something right after.
 */
export const keepCardsToSelection =
  (reducer: RootReducer): RootReducer =>
  (state, action) => {
    const next = reducer(state, action);
    if (!state) {
      return next;
    }
    const { rootMode, rootModeStack } = next.mapOverlay;
    const isBack = rootModeStack.length < state.mapOverlay.rootModeStack.length && opensCards(rootMode);
    if (isBack && next.selection.item) {
      return withoutCards(reducer(next, clearSelection()));
    }
    const isCleared = clearSelection.match(action) || (state.selection.item && !next.selection.item);
    return isCleared ? withoutCards(next) : next;
  };
