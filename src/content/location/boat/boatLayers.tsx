/*
 * Registers two chart layers, the boat and the aim line for a boat under way. Each decides from
 * the store whether it is drawn, and its Layer selects the data it passes on. As the Layer
 * functions call hooks, they have to be rendered as components and not called as plain functions.
 */
import { useSelector } from 'react-redux';
import { type ChartLayer, isInMode } from '@/chart/layers/chartLayer';
import { ORVANE_MAP_LOCATION_COURSE_ORIENTATION_THRESHOLD } from '@/chart/mapConstants';
import { getTransportMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { getLastLocation, getLocation, getLocationPermissionStatus } from '@/core/location/locationState';
import { isAuthorized } from '@/core/location/permission';
import { getUserSettings } from '@/core/settings/selectors';
import type { RootState } from '@/core/store/types';
import { AimLineMovingSource } from './AimLineMovingSource';
import { MapLocationSource } from './MapLocationSource';

const getHasAimLine = (state: RootState) => getUserSettings(state).aimLine;

export const boatLayer: ChartLayer = {
  key: 'location',
  isDrawn: (state) => isAuthorized(getLocationPermissionStatus(state)),
  Layer: () => (
    <MapLocationSource
      location={useSelector(getLastLocation)}
      aimLineEnabled={useSelector(getHasAimLine)}
      transportMode={useSelector(getTransportMode)}
      animateCursor
    />
  ),
};

export const movingAimLineLayer: ChartLayer = {
  key: 'movingAimLine',
  // A missing location or speed counts as 0. The speed must exceed the threshold: a boat at
  // exactly that speed gets no line.
  isDrawn: (state) =>
    isInMode(state, [ROOT_MODE.ACTIVITY]) &&
    getTransportMode(state) &&
    getHasAimLine(state) &&
    (getLocation(state)?.speed ?? 0) > ORVANE_MAP_LOCATION_COURSE_ORIENTATION_THRESHOLD,
  Layer: () => {
    // Selected apart from isDrawn, so the case without a location is handled here again and draws
    // nothing.
    const location = useSelector(getLocation);
    return location && <AimLineMovingSource location={location} />;
  },
};
