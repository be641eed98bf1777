import { isDataManagementRootMode, onClose } from '@/chart/modes/listModes';
import { getIsBinOpen, getMapOverlayRootMode, getMapOverlayRootModeStack } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { PLACE_TYPES, ROUTE_TYPES, TRACK_TYPES } from '@/core/items/itemTypes';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk, RootState } from '@/core/store/types';
import {
  applyFilters,
  applyPrimaryFilter,
  clearFilters,
  enableFilters,
  type FilteringEntity,
  type FilterSelection,
  getFilters,
  getIsFiltersEnabled,
  getPrimaryFiltering,
} from '../filtering/filteringState';
import { resetSorting } from '../sorting/sortingActions';

// Which list is open follows from the overlay's modes; nothing else keeps it.

const OWN_TYPES = {
  places: PLACE_TYPES.PLACE,
  routes: ROUTE_TYPES.ROUTE,
  tracks: TRACK_TYPES.TRACK,
} as const satisfies Record<FilteringEntity, string>;

/** The list that is open, whatever stands above it. Whoever chooses a point of a route chooses among the places. */
export const resolveRootMode = (state: RootState): FilteringEntity | undefined => {
  const stack = getMapOverlayRootModeStack(state);
  if (stack.includes(ROOT_MODE.ROUTE_CHOOSE_SELECTION) || stack.includes(ROOT_MODE.PLACES_DATA_MANAGEMENT)) {
    return 'places';
  }
  if (stack.includes(ROOT_MODE.TRACKS_DATA_MANAGEMENT)) {
    return 'tracks';
  }
  return stack.includes(ROOT_MODE.ROUTES_DATA_MANAGEMENT) ? 'routes' : undefined;
};
export const getIsListOpen = (state: RootState) => resolveRootMode(state) !== undefined;

const isMode = (step: 'SHARE' | 'HIDE_IN_MAP' | 'MY_BIN') => (state: RootState) =>
  getMapOverlayRootMode(state).includes(`DATA_MANAGEMENT_${step}`);
/** One item is chosen, not several. */
export const isShareRootMode = isMode('SHARE');
export const isHideInMapRootMode = isMode('HIDE_IN_MAP');
export const isMyBinRootMode = isMode('MY_BIN');

const BIN: FilterSelection = { groupId: 'other', option: 'deleted_only' };
const showsBin = (state: RootState, entity: FilteringEntity) =>
  getFilters(entity)(state).some(({ option }) => option === BIN.option);

export const filterItems =
  (filters: FilterSelection[], entity: FilteringEntity): AppThunk =>
  (dispatch) => {
    dispatch(enableFilters(true, entity));
    dispatch(applyFilters(filters, entity));
  };

/** Shows all of the user's own items in use. */
export const clearFiltering =
  (entity: FilteringEntity): AppThunk =>
  (dispatch) => {
    dispatch(applyPrimaryFilter(OWN_TYPES[entity], entity));
    dispatch(enableFilters(false, entity));
    dispatch(clearFilters(entity));
  };

/** Turns a list into its bin. */
export const showBin =
  (entity: FilteringEntity): AppThunk =>
  (dispatch) => {
    dispatch(applyPrimaryFilter(OWN_TYPES[entity], entity));
    dispatch(filterItems([BIN], entity));
  };

/** Whether a list shows anything but all of the user's own items in use. */
const isNarrowed = (state: RootState, entity: FilteringEntity) =>
  getPrimaryFiltering(entity)(state) !== OWN_TYPES[entity] ||
  getIsFiltersEnabled(entity)(state) ||
  getFilters(entity)(state).length > 0;

/**
 * Many ways lead out of a list, and out of its bin. After none of them the next look into it may begin with the tab, the
 * filters or the order of the last one, or with the bin.
 */
export const forgetLeftList =
  (wasOpen: boolean): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    const isOpen = getIsListOpen(state);
    const isInBin = getIsBinOpen(state);
    const entities: FilteringEntity[] = ['places', 'routes', 'tracks'];
    for (const entity of entities) {
      if (isOpen ? !isInBin && showsBin(state, entity) : isNarrowed(state, entity)) {
        dispatch(clearFiltering(entity));
      }
    }
    // Kept over restarts, so that only who has opened a list can leave it.
    if (wasOpen && !isOpen) {
      dispatch(resetSorting());
    }
  };

/** Leaves a screen over a list, and the list with it. */
export const goBackAndResetRootMode = () => {
  navigationUtils.goBack();
  if (isDataManagementRootMode()) {
    onClose(true);
  }
};
