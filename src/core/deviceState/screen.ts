import { createAction, createReducer } from '@reduxjs/toolkit';
import type { RootState } from '../store/types';

export const setSplitScreen = createAction<boolean, 'SCREEN/SPLIT'>('SCREEN/SPLIT');
export const setScreenOrientation = createAction<string, 'SCREEN/ORIENTATION'>('SCREEN/ORIENTATION');
export const setIsTablet = createAction<boolean, 'SCREEN/TABLET'>('SCREEN/TABLET');

interface ScreenState {
  /** The user has switched the map's split view on; it shows only in landscape. */
  isSplitScreen: boolean;
  isLandscape: boolean;
  /** Null until known, like the next one. */
  isTablet: boolean | null;
  isSplitScreenActive: boolean | null;
  specificLandscape: 'left' | 'right' | '';
}

const initialState: ScreenState = {
  isSplitScreen: false,
  isLandscape: false,
  isTablet: null,
  specificLandscape: '',
  isSplitScreenActive: null,
};

export const isLandscapeOrientation = (orientation: string) => orientation.includes('LANDSCAPE');

export const getSpecificLandscape = (orientation: string) => {
  if (orientation === 'LANDSCAPE-LEFT') {
    return 'left';
  }
  return orientation === 'LANDSCAPE-RIGHT' ? 'right' : '';
};

export const screenReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(setSplitScreen, (state, { payload }) => {
      state.isSplitScreen = payload;
      state.isSplitScreenActive = payload && state.isLandscape;
    })
    .addCase(setScreenOrientation, (state, { payload }) => {
      state.isLandscape = isLandscapeOrientation(payload);
      state.specificLandscape = getSpecificLandscape(payload);
      state.isSplitScreenActive = state.isSplitScreen && state.isLandscape;
    })
    .addCase(setIsTablet, (state, { payload }) => {
      state.isTablet = payload;
    });
});

export const getIsTablet = (state: RootState) => Boolean(state.screen.isTablet);
export const getIsLandscape = (state: RootState) => state.screen.isLandscape;
/** Sheets and bars stand beside the chart, not over its whole width. */
export const getIsWide = (state: RootState) => getIsTablet(state) || getIsLandscape(state);
/** Also while the device stands upright, where the second map has no room. */
export const getIsSplitScreen = (state: RootState) => state.screen.isSplitScreen;
export const getIsSplitScreenActive = (state: RootState) => Boolean(state.screen.isSplitScreenActive);
/** Room for a sheet beside the map: a tablet on its side. */
export const getIsAlbumLayout = (state: RootState) => getIsTablet(state) && getIsLandscape(state);
