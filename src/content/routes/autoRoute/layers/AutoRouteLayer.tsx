import { useMemo } from 'react';
import { useSelector } from 'react-redux';
import { getMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { getSelectedPassage } from '../../selectedRoute';
import { createAutoRouteWaypoint, pickStartAndDestinationWaypoints } from '../waypoints';
import {
  MapAutoRouteCalloutsSource,
  MapAutoRouteSource,
  MapAutoRouteWarningCalloutsSource,
  MapAutoRouteWaypointsSource,
  MapWaypointsSource,
} from './AutoRouteSources';
import { MapAutoRouteWeatherCalloutsSource, MapRouteWeatherCalloutsSource } from './WeatherCalloutsSources';

/** Where the selected route begins and ends. */
const OrvaneMapWaypoints = ({ mapColor }: { mapColor: string }) => {
  const passage = useSelector(getSelectedPassage);
  const ends = useMemo(
    () =>
      pickStartAndDestinationWaypoints(passage?.coordinates ?? []).map(
        (position) => position && createAutoRouteWaypoint(position),
      ),
    [passage],
  );
  return passage ? <MapWaypointsSource mapColor={mapColor} routeWaypoints={ends} /> : null;
};

export interface LayerProps {
  color: string;
  /** A saved route with its weather, instead of what the router has found. */
  isSavedRoute?: boolean;
}

const AutoRouteLayer = ({ color, isSavedRoute = false }: LayerProps) => {
  const mode = useSelector(getMapOverlayRootMode);
  return isSavedRoute ? (
    <>
      <OrvaneMapWaypoints mapColor={color} />
      <MapRouteWeatherCalloutsSource />
    </>
  ) : (
    <>
      <MapAutoRouteWaypointsSource mapColor={color} />
      <MapAutoRouteSource color={color} />
      <MapAutoRouteCalloutsSource />
      <MapAutoRouteWarningCalloutsSource />
      {mode === ROOT_MODE.AUTO_ROUTE_WEATHER ? <MapAutoRouteWeatherCalloutsSource /> : null}
    </>
  );
};
export default AutoRouteLayer;
