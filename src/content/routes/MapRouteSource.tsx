import { createSelector } from '@reduxjs/toolkit';
import type { Feature } from 'geojson';
import { memo, useMemo } from 'react';
import { useSelector } from 'react-redux';
import { type ChartLayer, isInMode } from '@/chart/layers/chartLayer';
import { collectionOf, lineFeature } from '@/chart/layers/features';
import { getDefaultMapFont, getTextSize } from '@/chart/layers/layerStyles';
import { getColor } from '@/chart/mapColors';
import { ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import { ROOT_MODE, ROUTES_EDIT_MODES } from '@/chart/modes/rootModes';
import { InRow, MapLayer, type MapLayerStyle, ShapeSource } from '@/chart/view/parts';
import { adjustCoordinates } from '@/measures/geodesy';
import { getIsAutoRouteModeEnabled } from './autoRoute/autoRouteActions';
import { getFollowedRoute } from './liveRoute/liveRouteState';
import type { Route } from './route';
import { getVisibleRoutes } from './routesState';

const routeStyles = (color: string) =>
  ({
    ROUTE: {
      lineColor: getColor('ROUTE', color),
      lineJoin: 'round',
      lineWidth: ['interpolate', ['linear'], ['zoom'], 9, 3, 17, 9],
    },
    ROUTE_LABEL: {
      symbolPlacement: 'line',
      textField: ['get', 'name'],
      textMaxAngle: 20,
      textFont: [getDefaultMapFont()],
      textSize: getTextSize('small'),
      textColor: getColor('ROUTE_LABEL', color),
      textHaloColor: getColor('SEA_LABEL_HALO', color),
      textHaloWidth: 3,
      textHaloBlur: 1,
    },
    ROUTE_CIRCLE: {
      circleColor: getColor('ROUTE', color),
      circleStrokeColor: getColor('SEA_LABEL_HALO', color),
      circleStrokeWidth: ['interpolate', ['linear'], ['zoom'], 9, 2, 17, 4],
      circleRadius: ['interpolate', ['linear'], ['zoom'], 10, 4, 17, 6],
    },
  }) satisfies Record<string, MapLayerStyle>;

/** At a chartplotter somebody may have begun a route and left it at one point. */
const toFeature = ({ _id, client_id, name, geometry }: Route): Feature[] =>
  geometry && geometry.coordinates.length > 1
    ? [
        lineFeature(
          adjustCoordinates(geometry.coordinates),
          { _id, name, type: ORVANE_QUERY_FEATURES.ROUTE },
          client_id || _id,
        ),
      ]
    : [];

/** Routes are replaced when they change, never changed: each is copied once. */
const known = new WeakMap<Route, Feature[]>();
const featureOf = (route: Route) => {
  const feature = known.get(route) ?? toFeature(route);
  known.set(route, feature);
  return feature;
};

/** Without the one that the boat follows: that is drawn in its own way. */
const getOrdinaryRoutes = createSelector([getVisibleRoutes, getFollowedRoute], (routes, followed) =>
  followed ? routes.filter((route) => route !== followed) : routes,
);

const IS_LINE = ['==', ['geometry-type'], 'LineString'];

/** The user's routes. */
export const MapRouteSource = memo(function MapRouteSource({ color }: { color: string }) {
  const routes = useSelector(getOrdinaryRoutes);
  const shape = useMemo(() => collectionOf(routes.flatMap(featureOf)), [routes]);
  const styles = useMemo(() => routeStyles(color), [color]);
  return (
    <ShapeSource id="ROUTE_SOURCE" shape={shape}>
      <MapLayer id={ORVANE_QUERY_FEATURES.ROUTE} type="line" minZoomLevel={3} style={styles.ROUTE} />
      <MapLayer id="ROUTE_LABEL" type="symbol" minZoomLevel={10} style={styles.ROUTE_LABEL} />
      <InRow row="routePoints">
        <MapLayer
          id="ROUTE_CIRCLE"
          type="circle"
          minZoomLevel={8}
          filter={IS_LINE}
          style={styles.ROUTE_CIRCLE}
        />
      </InRow>
    </ShapeSource>
  );
});

export const routesLayer: ChartLayer = {
  key: 'routes',
  isDrawn: (state) =>
    !getIsAutoRouteModeEnabled(state) &&
    !isInMode(state, [...ROUTES_EDIT_MODES, ROOT_MODE.ROUTE_WEATHER, ROOT_MODE.ROUTE_WIND_OVERLAY]),
  Layer: MapRouteSource,
};
