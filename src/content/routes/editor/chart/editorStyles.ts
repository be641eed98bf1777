/*
 * Builds the style objects for the lines and points of a route in the editor. Two functions take
 * the route colour and return styles keyed by name: one for the route while it is edited, one
 * whose lines can be switched off. Both share the route point style and the rubber band, and both
 * widen their lines with the zoom through one helper. Colours and icons that depend on a feature
 * are written as map expressions, evaluated on the feature's own properties.
 */
import { getIconSize } from '@/chart/layers/layerStyles';
import { getColor } from '@/chart/mapColors';
import type { MapLayerStyle } from '@/chart/view/parts';
import type { GorlinTheme } from '@/design';
import { LineStringStatus, RoutePointPositionStatus } from '../../routeDrawing';

/**
 * Stops come in pairs of zoom and value, in ascending zoom. Below the first and above the last
 * stop the end value holds.
 */
const byZoom = (...stops: number[]) => ['interpolate', ['linear'], ['zoom'], ...stops];

/** Without an end of its own, a point is one on the way. */
const ROUTE_POINT: MapLayerStyle = {
  iconImage: [
    'match',
    ['get', 'positionStatus'],
    RoutePointPositionStatus.Start,
    'start_active',
    RoutePointPositionStatus.End,
    'end',
    'waypoint_active',
  ],
  iconSize: getIconSize(),
  iconAllowOverlap: true,
};
const DRAGGABLE_POINT: MapLayerStyle = {
  iconImage: 'waypoint_active',
  iconSize: getIconSize(),
  iconAllowOverlap: true,
};

const rubberBand = (color: string, lineWidth: unknown): MapLayerStyle => ({
  lineColor: getColor('AUTO_ROUTE_LEG', color),
  lineOpacity: 0.8,
  lineWidth,
});

export const mainStyles = (color: string, { userContentColors }: GorlinTheme) => {
  // At zoom 13, halfway between the stops, the line is 2 + 7 × 4 / 8 = 5.5 wide.
  const lineWidth = byZoom(9, 2, 17, 9);
  // The first matching case wins, so a disabled line stays grey even if it is shallow. `isShallow`
  // is compared with the number 1; a boolean `true` would not match.
  const line = (usual: string): MapLayerStyle => ({
    lineColor: [
      'case',
      ['==', ['get', 'status'], LineStringStatus.Disabled],
      'grey',
      ['==', ['get', 'isShallow'], 1],
      userContentColors.routesWarning,
      usual,
    ],
    lineJoin: 'round',
    lineCap: 'round',
    lineOpacity: 1,
    lineWidth,
  });
  const selected = line(getColor('AUTO_MANUAL_ROUTE_SELECTED_LINE', color));
  // Keys after a spread override it: a failed line keeps the selected line's width and caps, but
  // its single colour replaces the whole case expression.
  return {
    UNSELECTED_LINE_FEATURE: { ...line(getColor('ROUTE', color)), lineOpacity: 0.9 },
    SELECTED_LINE_FEATURE: selected,
    FAILED_LINE_FEATURE: { ...selected, lineDasharray: [2, 2], lineColor: getColor('ROUTE_DANGER', color) },
    ROUTE_DRAGABLE_AUTO_LINESTRING: { ...rubberBand(color, lineWidth), lineDasharray: [2, 1] },
    ROUTE_DRAGABLE_MANUAL_LINESTRING: rubberBand(color, lineWidth),
    ROUTE_POINT,
    DRAGGABLE_POINT,
    /** A halo. */
    SELECTED_POINT_FEATURE: { circleRadius: 36, circleColor: getColor('ROUTE', color), circleOpacity: 0.2 },
  } satisfies Record<string, MapLayerStyle>;
};

export const setToFromStyles = (color: string, isVisible: boolean) => {
  const lineWidth = byZoom(9, 3, 17, 9);
  const visibility = isVisible ? 'visible' : 'none';
  // The route points carry no `visibility`, so `isVisible` governs the lines alone.
  return {
    PASSIVE_LINE_FEATURE: {
      lineColor: getColor('AUTO_ROUTE_LEG_OUTLINE', color),
      lineDasharray: [2, 1],
      lineOpacity: 0.7,
      lineWidth,
      visibility,
    },
    ROUTE_DRAGABLE_AUTO_LINESTRING: { ...rubberBand(color, lineWidth), lineDasharray: [2, 1], visibility },
    ROUTE_DRAGABLE_MANUAL_LINESTRING: { ...rubberBand(color, lineWidth), visibility },
    ROUTE_POINT,
  } satisfies Record<string, MapLayerStyle>;
};

export const WARNING_SHALLOW: MapLayerStyle = {
  iconImage: 'routes_warning',
  iconSize: byZoom(8, 0.5, 11, 0.6, 18, 0.9),
  iconPadding: 0,
  iconAllowOverlap: true,
  textAllowOverlap: true,
};
