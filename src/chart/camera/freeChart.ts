import { createSelector } from '@reduxjs/toolkit';
import { useSelector } from 'react-redux';
import { getIsLandscape, getIsSplitScreenActive } from '@/core/deviceState/screen';
import { useScreenSize } from '@/core/deviceState/screenSize';
import type { RootState } from '@/core/store/types';
import { getBottomSheetOffset } from '../modes/bottomSheetState';
import { SECOND_MAP_WIDTH } from '../modes/layout';
import { getMapOverlayRootMode } from '../modes/overlayState';
import { computeMapContentInset, type Inset } from './insets';

export const FREE: Inset = [0, 0, 0, 0];

/** Points at the left of the window that the second map has. What belongs to the main one begins after them. */
export const getMainMapLeft = (state: RootState) => (getIsSplitScreenActive(state) ? SECOND_MAP_WIDTH : 0);

const getInset = createSelector(
  [
    getIsSplitScreenActive,
    getIsLandscape,
    getMapOverlayRootMode,
    getBottomSheetOffset,
    // What is computed reads it, and may not be remembered beyond it.
    (_state: RootState, screenSize: string) => screenSize,
  ],
  (isSplitScreen, isLandscape, rootMode, sheetHeight) =>
    isSplitScreen ? FREE : computeMapContentInset(isLandscape, rootMode, sheetHeight),
);

/**
 * What the sheet and the bars of the present mode cover of the main map. The camera and the cross-hair both ask here, or
 * another spot than the marked one would be taken. On the split screen all that lies over the second map.
 */
export const useMainMapInset = () => {
  const screenSize = useScreenSize();
  return useSelector((state: RootState) => getInset(state, screenSize));
};
