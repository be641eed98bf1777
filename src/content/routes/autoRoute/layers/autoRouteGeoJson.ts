import type { FeatureCollection } from 'geojson';
import { collectionOf, lineFeature, pointFeature } from '@/chart/layers/features';
import { AUTO_ROUTE_FEATURES } from '@/chart/mapConstants';
import type { WeatherCalloutContent } from '../../weather/calloutContent';
import { type AutoRoute, getFlatAutoRouteCoordinates } from '../autoRoute';
import type { RouteCallout } from '../routeCallouts';
import { type AutoRouteWaypoint, getWaypointTypeByIndex } from '../waypoints';

/** A point that isn't chosen yet is missing, but keeps its number. */
export const toAutoRouteWaypointsGeoJson = (
  waypoints: readonly (AutoRouteWaypoint | undefined)[],
): FeatureCollection =>
  collectionOf(
    waypoints.flatMap((waypoint, pointNumber) =>
      waypoint
        ? pointFeature(waypoint.coordinates, {
            type: getWaypointTypeByIndex(pointNumber, waypoints.length),
            pointNumber,
            id: waypoint.id,
          })
        : [],
    ),
  );

/** All routes; the first two lines lead from the very start to the water, and from there to the very destination. */
export const toAutoRouteGeoJson = (
  routes: readonly AutoRoute[],
  waypoints: readonly AutoRouteWaypoint[],
): FeatureCollection => {
  const line = getFlatAutoRouteCoordinates(routes[0]);
  const connectors = [
    [waypoints[0]?.coordinates, line[0]],
    [line.at(-1), waypoints.at(-1)?.coordinates],
  ];
  return collectionOf([
    ...connectors.map((ends) => lineFeature(ends.filter((end) => end !== undefined))),
    ...routes.flatMap(({ legs }) => legs),
  ]);
};

export const toAutoRouteCalloutsGeoJson = (callouts: readonly RouteCallout[]): FeatureCollection =>
  collectionOf(
    callouts.flatMap(({ coordinates, ...callout }) =>
      [AUTO_ROUTE_FEATURES.CALLOUT_ARROW, AUTO_ROUTE_FEATURES.CALLOUT_BLOCK].map((type) =>
        pointFeature(coordinates, { ...callout, type }),
      ),
    ),
  );

/** Boxes whose weather isn't known yet wait for it. */
export const toAutoRouteWeatherCalloutsGeoJson = (
  callouts: readonly WeatherCalloutContent[],
): FeatureCollection =>
  collectionOf(
    callouts.flatMap(({ coordinates, ...callout }) =>
      callout.weatherInfo ? pointFeature(coordinates, { ...callout }) : [],
    ),
  );
