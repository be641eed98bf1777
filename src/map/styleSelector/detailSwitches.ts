/*
 * Derives the state of the map details from the store and switches them. Traffic and AIS are
 * booleans in their own state and are turned into the same two values the cruising guide uses. A
 * toggle goes through a check first, and just the cruising guide passes it; other details end in a
 * log entry.
 */
import { createSelector } from '@reduxjs/toolkit';
import { getMapDetailCruisingGuideState } from '@/chart/camera/mapSelectors';
import {
  MAP_DETAIL_STATES,
  MAP_DETAIL_TYPES,
  type MapDetailType,
  setCruisingGuideVisible,
} from '@/chart/camera/mapState';
import { logWarning } from '@/core/liveLog/liveLog';
import type { AppThunk, RootState } from '@/core/store/types';
import { getIsAISEnabled, getIsTrafficEnabled } from '@/features/traffic/trafficState';

const asDetail = (isEnabled: boolean) => (isEnabled ? MAP_DETAIL_STATES.ENABLED : MAP_DETAIL_STATES.DISABLED);
export const getMapDetailTrafficEnabled = (state: RootState) => asDetail(getIsTrafficEnabled(state));
export const getMapDetailAISEnabled = (state: RootState) => asDetail(getIsAISEnabled(state));
/**
 * Gives back the same object until one of the three states changes, so a component that selects it
 * isn't rendered again for nothing.
 */
export const getMapDetailState = createSelector(
  getMapDetailCruisingGuideState,
  getMapDetailTrafficEnabled,
  getMapDetailAISEnabled,
  (cruisingGuide, traffic, ais) => ({
    [MAP_DETAIL_TYPES.CRUISING_GUIDE]: cruisingGuide,
    [MAP_DETAIL_TYPES.TRAFFIC]: traffic,
    [MAP_DETAIL_TYPES.AIS]: ais,
  }),
);

export const toggleMapCruisigGuideEnabled = (): AppThunk => (dispatch, getState) => {
  // Read when the action runs, so two toggles in a row undo each other. Whatever is not ENABLED
  // counts as off.
  const isEnabled = getMapDetailCruisingGuideState(getState()) === MAP_DETAIL_STATES.ENABLED;
  dispatch(setCruisingGuideVisible(isEnabled ? MAP_DETAIL_STATES.DISABLED : MAP_DETAIL_STATES.ENABLED));
};

/** Traffic and AIS wait for their owner. */
export const canShowMapDetail = (detail: MapDetailType) => detail === MAP_DETAIL_TYPES.CRUISING_GUIDE;

export const toggleMapDetailEnabled =
  (detail: MapDetailType): AppThunk =>
  (dispatch) => {
    if (canShowMapDetail(detail)) {
      dispatch(toggleMapCruisigGuideEnabled());
    } else {
      // The store stays as it was; the refusal shows up in the log alone.
      logWarning(`This version can't show ${detail} on the chart`);
    }
  };
