import { createSelector } from '@reduxjs/toolkit';
import { getMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { getHighlightedNearbyItem, getSelectedItems } from '@/chart/selection/selectionSelectors';

/** The neighbour that the user points at; without one, what is ticked in a list. */
export const getHighlightedItems = createSelector(
  [getHighlightedNearbyItem, getSelectedItems, getMapOverlayRootMode],
  (neighbour, ticked, mode): SelectedItem[] => {
    if (neighbour) {
      return [neighbour];
    }
    return mode === ROOT_MODE.MINI_INSPECTOR ? [] : ticked;
  },
);
