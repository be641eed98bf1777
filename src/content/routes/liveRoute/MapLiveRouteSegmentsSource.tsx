import { createSelector } from '@reduxjs/toolkit';
import { memo, useMemo } from 'react';
import { useSelector } from 'react-redux';
import type { ChartLayer } from '@/chart/layers/chartLayer';
import { collectionOf, lineFeature } from '@/chart/layers/features';
import { getColor } from '@/chart/mapColors';
import { MapLayer, type MapLayerStyle, ShapeSource } from '@/chart/view/parts';
import type { RootState } from '@/core/store/types';
import { getIsAutoRouteModeEnabled } from '../autoRoute/autoRouteActions';
import { getLiveRouteData, type LiveRouteSegments } from './liveRouteData';
import { getFollowedRoute } from './liveRouteState';
import { getWay } from './voyage';

export const LIVE_ROUTE_BY_SEGMENTS_FEATURES = {
  PAST_SEGMENT: 'LIVE_ROUTE_BY_SEGMENTS_FEATURES/PAST_SEGMENT',
  UPCOMING_SEGMENT: 'LIVE_ROUTE_BY_SEGMENTS_FEATURES/UPCOMING_SEGMENT',
} as const;
const { PAST_SEGMENT, UPCOMING_SEGMENT } = LIVE_ROUTE_BY_SEGMENTS_FEATURES;

export const getGeoJson = ({ past, upcoming }: LiveRouteSegments) =>
  collectionOf([
    ...(past ? [{ ...past, properties: { type: PAST_SEGMENT } }] : []),
    ...(upcoming ? [{ ...upcoming, properties: { type: UPCOMING_SEGMENT } }] : []),
  ]);

const WIDTH = ['interpolate', ['linear'], ['zoom'], 9, 3, 17, 9];
const ROUNDED = { lineJoin: 'round', lineCap: 'round' };

const liveRouteStyles = (color: string) => {
  const line = { ...ROUNDED, lineColor: getColor('ROUTE', color), lineWidth: WIDTH };
  // Two thin lines with the route between them.
  const outline = {
    ...ROUNDED,
    lineColor: getColor('ROUTE_OUTLINE', color),
    lineWidth: 1.2,
    lineGapWidth: WIDTH,
  };
  return {
    LIVE_ROUTE_PAST_OUTLINE_SEGMENT: { ...outline, lineOpacity: 0.3 },
    LIVE_ROUTE_UPCOMING_OUTLINE_SEGMENT: { ...outline, lineOpacity: 0.7 },
    LIVE_ROUTE_PAST_SEGMENT: { ...line, lineOpacity: 0.5 },
    LIVE_ROUTE_UPCOMING_SEGMENT: { ...line, lineOpacity: 0.8 },
  } satisfies Record<string, MapLayerStyle>;
};

const IS_PAST = ['==', ['get', 'type'], PAST_SEGMENT];
const IS_UPCOMING = ['==', ['get', 'type'], UPCOMING_SEGMENT];

/** All of it lies ahead once the phone has lost its position: it may be saved nowhere, and its user needs it then. */
const getShownSegments = createSelector(
  [(state: RootState) => getLiveRouteData(state)?.segments, getFollowedRoute, getWay],
  (segments, route, { line }): LiveRouteSegments | undefined =>
    segments ?? (route && line.length > 1 ? { upcoming: lineFeature(line) } : undefined),
);

/** The route that the boat follows: what lies behind it is faded. */
const MapLiveRouteSegmentsSource = memo(function MapLiveRouteSegmentsSource({ color }: { color: string }) {
  const segments = useSelector(getShownSegments);
  const shape = useMemo(() => segments && getGeoJson(segments), [segments]);
  const styles = useMemo(() => liveRouteStyles(color), [color]);
  if (!shape) {
    return null;
  }
  const layer = (id: keyof typeof styles, filter: unknown[]) => (
    <MapLayer id={id} type="line" filter={filter} style={styles[id]} />
  );
  return (
    <ShapeSource id="LIVE_ROUTE_SOURCE" shape={shape}>
      {layer('LIVE_ROUTE_PAST_OUTLINE_SEGMENT', IS_PAST)}
      {layer('LIVE_ROUTE_UPCOMING_OUTLINE_SEGMENT', IS_UPCOMING)}
      {layer('LIVE_ROUTE_PAST_SEGMENT', IS_PAST)}
      {layer('LIVE_ROUTE_UPCOMING_SEGMENT', IS_UPCOMING)}
    </ShapeSource>
  );
});

export const liveRouteLayer: ChartLayer = {
  key: 'liveRoute',
  isDrawn: (state) => !getIsAutoRouteModeEnabled(state),
  Layer: MapLiveRouteSegmentsSource,
};
