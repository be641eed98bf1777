import { memo, useMemo } from 'react';
import { useSelector } from 'react-redux';
import { collectionOf } from '@/chart/layers/features';
import { getDefaultMapFont, getTextSize } from '@/chart/layers/layerStyles';
import { getColor } from '@/chart/mapColors';
import { AUTO_ROUTE_FEATURES, AUTO_ROUTE_WAYPOINTS_FEATURES } from '@/chart/mapConstants';
import { InRow, MapLayer, type MapLayerStyle, ShapeSource } from '@/chart/view/parts';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { DANGER } from '../autoRoute';
import {
  getActiveAutoRouteId,
  getAutoRouteCallouts,
  getAutoRoutes,
  getAutoRouteWarningCallouts,
  getAutoRouteWaypoints,
} from '../autoRouteState';
import type { AutoRouteWaypoint } from '../waypoints';
import {
  toAutoRouteCalloutsGeoJson,
  toAutoRouteGeoJson,
  toAutoRouteWaypointsGeoJson,
} from './autoRouteGeoJson';
import { routeCalloutStyles } from './calloutStyles';

const { LINESTRING, CALLOUT_ARROW, CALLOUT_BLOCK, WARNING_SHALLOW, WARNING_OVERHEAD } = AUTO_ROUTE_FEATURES;
const { START_POINT, DESTINATION_POINT, IN_BETWEEN_POINT } = AUTO_ROUTE_WAYPOINTS_FEATURES;

const byZoom = (...stops: number[]) => ['interpolate', ['linear'], ['zoom'], ...stops];
const isType = (type: string) => ['==', ['get', 'type'], type];
/** No feature has the id of a route that isn't there. */
const isOf = (routeId = '') => ['==', ['get', 'routeId'], routeId];

const waypointStyles = (color: string) =>
  ({
    DESTINATION_POINT: {
      iconImage: 'selected',
      iconSize: 0.9,
      iconOffset: [0, -19],
      iconAllowOverlap: true,
    },
    START_POINT: {
      circleColor: getColor('SEA_LABEL_HALO', color),
      circleStrokeColor: getColor('AUTO_ROUTE_POINT', color),
      circleStrokeWidth: byZoom(9, 1, 17, 2),
      circleRadius: byZoom(10, 6, 17, 8),
    },
    IN_BETWEEN_POINT: {
      circleColor: getColor('BACKGROUND', color),
      circleStrokeColor: getColor('ROUTE_OUTLINE', color),
      circleStrokeWidth: 2,
      circleRadius: byZoom(8, 8, 12, 10, 17, 30),
    },
    IN_BETWEEN_POINT_INDEX: {
      textField: ['to-string', ['get', 'pointNumber']],
      textFont: [getDefaultMapFont()],
      textSize: getTextSize('small'),
      textOffset: [0, 0.1],
      textAllowOverlap: true,
      textColor: getColor('ROUTE_OUTLINE', color),
    },
  }) satisfies Record<string, MapLayerStyle>;

interface WaypointsProps {
  routeWaypoints: readonly (AutoRouteWaypoint | undefined)[];
  mapColor: string;
}

/** Start, destination, and the numbered points between. */
export const MapWaypointsSource = memo(function MapWaypointsSource({
  routeWaypoints,
  mapColor,
}: WaypointsProps) {
  const shape = useMemo(() => toAutoRouteWaypointsGeoJson(routeWaypoints), [routeWaypoints]);
  const styles = useMemo(() => waypointStyles(mapColor), [mapColor]);
  const layer = (id: string, type: string, kind: 'symbol' | 'circle', style: MapLayerStyle) => (
    <MapLayer id={id} type={kind} filter={isType(type)} style={style} />
  );
  return (
    <InRow row="waypoints">
      <ShapeSource id="AUTO_ROUTE_WAYPOINTS_SOURCE" shape={shape}>
        {layer(START_POINT, START_POINT, 'circle', styles.START_POINT)}
        {layer(IN_BETWEEN_POINT, IN_BETWEEN_POINT, 'circle', styles.IN_BETWEEN_POINT)}
        {layer('IN_BETWEEN_POINT_INDEX', IN_BETWEEN_POINT, 'symbol', styles.IN_BETWEEN_POINT_INDEX)}
        {layer(DESTINATION_POINT, DESTINATION_POINT, 'symbol', styles.DESTINATION_POINT)}
      </ShapeSource>
    </InRow>
  );
});

export const MapAutoRouteWaypointsSource = ({ mapColor }: Pick<WaypointsProps, 'mapColor'>) => (
  <MapWaypointsSource mapColor={mapColor} routeWaypoints={useSelector(getAutoRouteWaypoints)} />
);

const legStyles = (color: string) => {
  const line = (width: unknown, lineOpacity: number, shallow: string, usual: string) => ({
    lineColor: ['case', ['==', ['get', 'isShallow'], DANGER.TRUE], shallow, usual],
    lineWidth: width,
    lineOpacity,
    lineJoin: 'round',
    lineCap: 'round',
  });
  const danger = getColor('ROUTE_DANGER', color);
  const fadedDanger = getColor('ROUTE_DANGER_DARK', color);
  const width = byZoom(9, 2, 17, 9);
  const fadedWidth = byZoom(9, 2, 17, 7);
  return {
    AUTO_ROUTE_SELECTED: line(width, 0.9, danger, getColor('ROUTE', color)),
    // Outlines are two thin lines with the route between them.
    AUTO_ROUTE_SELECTED_OUTLINE: {
      ...line(1.5, 0.9, danger, getColor('ROUTE_OUTLINE', color)),
      lineGapWidth: width,
    },
    AUTO_ROUTE_DESELECTED: line(fadedWidth, 0.7, fadedDanger, getColor('AUTO_ROUTE_LEG', color)),
    AUTO_ROUTE_DESELECTED_OUTLINE: {
      ...line(1.5, 0.7, fadedDanger, getColor('AUTO_ROUTE_LEG_OUTLINE', color)),
      lineGapWidth: fadedWidth,
    },
    AUTO_ROUTE_LEG: {
      lineColor: getColor('AUTO_ROUTE_LEG', color),
      lineWidth: width,
      lineOpacity: 0.8,
      lineDasharray: [2, 1],
    },
  } satisfies Record<string, MapLayerStyle>;
};

/** The routes to choose from: the chosen one strong, the other faded, and both red where they are too shallow. */
export const MapAutoRouteSource = memo(function MapAutoRouteSource({ color }: { color: string }) {
  const routes = useSelector(getAutoRoutes);
  const waypoints = useSelector(getAutoRouteWaypoints);
  const activeId = useSelector(getActiveAutoRouteId);
  const shape = useMemo(() => toAutoRouteGeoJson(routes, waypoints), [routes, waypoints]);
  const styles = useMemo(() => legStyles(color), [color]);
  if (!routes.length) {
    return null;
  }
  const isActive = ['all', isType(LINESTRING), isOf(activeId)];
  const isOther = ['all', isType(LINESTRING), ['!', isOf(activeId)]];
  const layer = (id: string, filter: unknown[], style: MapLayerStyle) => (
    <MapLayer id={id} type="line" filter={filter} style={style} />
  );
  return (
    <ShapeSource id="AUTO_ROUTE_SOURCE" shape={shape}>
      {layer('AUTO_ROUTE_LEG_LINESTRING', ['!', isType(LINESTRING)], styles.AUTO_ROUTE_LEG)}
      {layer('AUTO_ROUTE_DESELECTED_OUTLINE', isOther, styles.AUTO_ROUTE_DESELECTED_OUTLINE)}
      {layer(LINESTRING, isOther, styles.AUTO_ROUTE_DESELECTED)}
      {layer('AUTO_ROUTE_LINESTRING_SELECTED_OUTLINE', isActive, styles.AUTO_ROUTE_SELECTED_OUTLINE)}
      {layer('AUTO_ROUTE_LINESTRING_SELECTED', isActive, styles.AUTO_ROUTE_SELECTED)}
    </ShapeSource>
  );
});

/** How two routes compare. */
export const MapAutoRouteCalloutsSource = memo(function MapAutoRouteCalloutsSource() {
  const callouts = useSelector(getAutoRouteCallouts);
  const activeId = useSelector(getActiveAutoRouteId);
  const { white } = useComposedTheme().colors;
  const shape = useMemo(() => toAutoRouteCalloutsGeoJson(callouts), [callouts]);
  const styles = useMemo(() => routeCalloutStyles(white), [white]);
  if (!callouts.length) {
    return null;
  }
  const layer = (id: string, type: string, isActive: boolean, style: MapLayerStyle) => (
    <MapLayer
      id={id}
      type="symbol"
      filter={['all', isType(type), isActive ? isOf(activeId) : ['!', isOf(activeId)]]}
      style={style}
    />
  );
  return (
    <InRow row="routeCallouts">
      <ShapeSource id="AUTO_ROUTE_CALLOUTS_SOURCE" shape={shape}>
        {layer(CALLOUT_ARROW, CALLOUT_ARROW, false, styles.CALLOUT_ARROW_INACTIVE)}
        {layer(CALLOUT_BLOCK, CALLOUT_BLOCK, false, styles.CALLOUT_BLOCK_INACTIVE)}
        {layer('CALLOUT_ARROW_ACTIVE', CALLOUT_ARROW, true, styles.CALLOUT_ARROW_ACTIVE)}
        {layer('CALLOUT_BLOCK_ACTIVE', CALLOUT_BLOCK, true, styles.CALLOUT_BLOCK_ACTIVE)}
      </ShapeSource>
    </InRow>
  );
});

const warningStyles = (red: string, isDark: boolean) => {
  const shared = { iconPadding: 0, iconAllowOverlap: true, textAllowOverlap: true };
  return {
    SHALLOW: { ...shared, iconImage: 'shallow_warning', iconSize: byZoom(8, 0.6, 11, 0.8, 18, 1.6) },
    OVERHEAD: {
      ...shared,
      iconImage: isDark ? 'overhead_warning_night' : 'overhead_warning',
      iconSize: 1.5,
      iconAnchor: 'bottom-right',
      iconOffset: [3, 5],
      textField: ['get', 'text'],
      textFont: [getDefaultMapFont()],
      textSize: 12,
      textOffset: [-3, -1.85],
      textJustify: 'left',
      textPadding: 0,
      textColor: red,
    },
  } satisfies Record<string, MapLayerStyle>;
};

/** Shallow water and low bridges on the chosen route. */
export const MapAutoRouteWarningCalloutsSource = memo(function MapAutoRouteWarningCalloutsSource() {
  const warnings = useSelector(getAutoRouteWarningCallouts);
  const activeId = useSelector(getActiveAutoRouteId);
  const { dark, colors } = useComposedTheme();
  const shape = useMemo(() => collectionOf(warnings), [warnings]);
  const styles = useMemo(() => warningStyles(colors.red, dark), [colors, dark]);
  if (!warnings.length || !activeId) {
    return null;
  }
  return (
    <InRow row="routeWarnings">
      <ShapeSource id="AUTO_ROUTE_WARNING_CALLOUTS_SOURCE" shape={shape}>
        <MapLayer
          id={WARNING_SHALLOW}
          type="symbol"
          filter={['all', isType(WARNING_SHALLOW), isOf(activeId)]}
          style={styles.SHALLOW}
        />
        <MapLayer
          id={WARNING_OVERHEAD}
          type="symbol"
          filter={['all', isType(WARNING_OVERHEAD), isOf(activeId)]}
          style={styles.OVERHEAD}
        />
      </ShapeSource>
    </InRow>
  );
});
