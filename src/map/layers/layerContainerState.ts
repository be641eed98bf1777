/*
 * Gathers from the store the values that decide which map layers are drawn, and groups the root
 * modes in which a place or a route is being edited. layerContainerState builds a new object on
 * each call, so two results never match by reference, even when the store hasn't changed.
 * LayersState is derived from its return type, so a field added to the object reaches the
 * conditions of the rows without a second declaration.
 */
import { getMapOverlayRootMode, getTransportMode } from '@/chart/modes/overlayState';
import { ROOT_MODE, type RootMode } from '@/chart/modes/rootModes';
import {
  getHighlightedNearbyItem,
  getSelectedItem,
  getSelectedItems,
} from '@/chart/selection/selectionSelectors';
import { getEditPlace } from '@/content/places/editPlaceState';
import { getSelectedTrackProperty } from '@/content/tracks/tracksState';
import { getLocation, getLocationPermissionStatus } from '@/core/location/locationState';
import { getUserSettings } from '@/core/settings/selectors';
import type { RootState } from '@/core/store/types';

export const PLACES_EDIT_MODES: RootMode[] = [
  ROOT_MODE.PLACES_EDIT,
  ROOT_MODE.TRACKS_PLACE,
  ROOT_MODE.PLACES_EDIT_LOCATION,
  ROOT_MODE.PLACES_EDIT_LOCATION_FROM_TRACK,
  ROOT_MODE.PLACES_EDIT_LOCATION_SBC,
];
export const ROUTES_EDIT_MODES: RootMode[] = [
  ROOT_MODE.ROUTE_EDITOR,
  ROOT_MODE.ROUTE_SET_TO_FROM,
  ROOT_MODE.ROUTE_CHOOSE_SELECTION,
  ROOT_MODE.ROUTE_EDIT_LOCATION_SBC,
  ROOT_MODE.ROUTE_SET_TO_FROM_WEATHER_OVERLAY,
];
export const isAutoManualEditRouteMode = (rootMode: RootMode) => ROUTES_EDIT_MODES.includes(rootMode);

/**
 * Needs both the flag and the mode. If isActive is still true once the overlay has gone back to
 * ACTIVITY, this gives false, and measuring no longer keeps the selection line off the chart.
 */
export const getIsMeasureDistanceActive = (state: RootState) =>
  state.measureDistance.isActive && getMapOverlayRootMode(state) === ROOT_MODE.MEASURE_DISTANCE;

/** What decides on the layers, to be compared field by field: a change elsewhere in the store leaves them alone. */
export const layerContainerState = (state: RootState) => ({
  overlayRootMode: getMapOverlayRootMode(state),
  selectedItem: getSelectedItem(state),
  highlightedNearbyItem: getHighlightedNearbyItem(state),
  selectedItems: getSelectedItems(state),
  isAutoRouteEnabled: state.autoRoute.autoRouteMode === true,
  transportMode: getTransportMode(state),
  aimLineEnabled: getUserSettings(state).aimLine,
  location: getLocation(state),
  locationPermissionStatus: getLocationPermissionStatus(state),
  isMeasureDistanceActive: getIsMeasureDistanceActive(state),
  selectedTrackProperty: getSelectedTrackProperty(state),
  editPlace: getEditPlace(state),
});
export type LayersState = ReturnType<typeof layerContainerState>;
