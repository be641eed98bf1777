import { createSelector } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';
import { getIsAISEnabled, getIsTrafficEnabled } from '@/features/traffic/trafficState';
import {
  MAP_DETAIL_STATES,
  MAP_DETAIL_TYPES,
  mapInitialState,
  SatelliteCoverageOption,
  UserTrackingMode,
} from './mapState';

/** As stored; `getCamera` tells what is shown. */
export const getRawMapCamera = (state: RootState) => state.map.camera;
export const getRawMapCameraCenter = (state: RootState) => state.map.camera.center;
export const getMapCameraBounds = (state: RootState) => state.map.camera.bounds;
export const getMapCameraZoom = (state: RootState) => state.map.camera.zoom;
export const getMapZoom = getMapCameraZoom;
export const getMapIsRegionChanging = (state: RootState) => state.map.isRegionChanging;
export const getMapGeolocateState = (state: RootState) => state.map.geolocate;
export const getMapGeolocateMode = (state: RootState) => state.map.geolocate.mode;
export const getIsLocationTracking = (state: RootState) =>
  getMapGeolocateMode(state) !== UserTrackingMode.None;

/** For map sources, not for the theme. */
export const getMapColor = (state: RootState) => state.map.options.color;
/** Where the map came to rest last. */
export const getMapCenter = (state: RootState) => state.map.options.center;
/** The same, or before it has come to rest where it was sent. */
export const getMiddleOfMap = (state: RootState) => getMapCenter(state) ?? getRawMapCameraCenter(state);
export const getMapStyleTypes = (state: RootState) =>
  state.map.options.styleTypes ?? mapInitialState.options.styleTypes;
export const getSatelliteStyleTransparency = (state: RootState) =>
  state.map.options.satelliteStyleTransparency || 0;
export const getSatelliteCoverageOption = (state: RootState) =>
  state.map.options.satelliteCoverageOption ?? SatelliteCoverageOption.Full;
export const getMapStyles = (state: RootState) => state.map.mapStyles;
export const getMapVisibleItems = (state: RootState) => state.map.visibleItems;

const asDetail = (isEnabled: boolean) => (isEnabled ? MAP_DETAIL_STATES.ENABLED : MAP_DETAIL_STATES.DISABLED);
export const getMapDetailCruisingGuideState = (state: RootState) =>
  state.map.details?.cruisingGuideVisible ?? MAP_DETAIL_STATES.DISABLED;
export const getMapDetailTrafficEnabled = (state: RootState) => asDetail(getIsTrafficEnabled(state));
export const getMapDetailAISEnabled = (state: RootState) => asDetail(getIsAISEnabled(state));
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
