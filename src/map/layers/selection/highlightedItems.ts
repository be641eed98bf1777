import { createSelector } from '@reduxjs/toolkit';
import { getMapOverlayRootMode } from '@/map/overlay/overlayState';
import { ROOT_MODE } from '@/map/overlay/rootModes';
import type { SelectedItem } from '@/map/selection/selectedItem';
import { getHighlightedNearbyItem, getSelectedItems } from '@/map/selection/selectionSelectors';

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
