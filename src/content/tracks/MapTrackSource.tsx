import type { Feature } from 'geojson';
import { memo, useMemo } from 'react';
import { useSelector } from 'react-redux';
import { type ChartLayer, isInMode } from '@/chart/layers/chartLayer';
import { collectionOf, lineFeature } from '@/chart/layers/features';
import { getColor } from '@/chart/mapColors';
import { ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { MapLayer, type MapLayerStyle, ShapeSource } from '@/chart/view/parts';
import { adjustCoordinates, lineOf } from '@/measures/geodesy';
import { getIsAutoRouteModeEnabled } from '../routes/autoRoute/autoRouteActions';
import type { Track } from './track';
import { getVisibleTracks } from './tracksState';

const trackStyle = (color: string): MapLayerStyle => ({
  lineColor: getColor('TRACK', color),
  lineJoin: 'round',
  lineOpacity: 0.5,
  lineDasharray: [1, 0.5],
  lineWidth: ['interpolate', ['linear'], ['zoom'], 9, 3, 17, 5],
});

const toFeature = (track: Track): Feature[] => {
  const { _id, client_id, name } = track;
  const line = lineOf(track);
  return line
    ? [
        lineFeature(
          adjustCoordinates(line),
          { _id, name, type: ORVANE_QUERY_FEATURES.TRACK },
          client_id || _id,
        ),
      ]
    : [];
};

/** Tracks have thousands of points, and are replaced when they change, never changed: each is copied once. */
const known = new WeakMap<Track, Feature[]>();
const featureOf = (track: Track) => {
  const feature = known.get(track) ?? toFeature(track);
  known.set(track, feature);
  return feature;
};

interface Props {
  color: string;
  /** Instead of those that the user sees on the chart. */
  tracks?: Track[];
}

/** Where the user has sailed. */
export const MapTrackSource = memo(function MapTrackSource({ color, tracks }: Props) {
  const visible = useSelector(getVisibleTracks);
  const shown = tracks ?? visible;
  const shape = useMemo(() => collectionOf(shown.flatMap(featureOf)), [shown]);
  const style = useMemo(() => trackStyle(color), [color]);
  return (
    <ShapeSource id="TRACK_SOURCE" shape={shape}>
      <MapLayer id={ORVANE_QUERY_FEATURES.TRACK} type="line" minZoomLevel={3} style={style} />
    </ShapeSource>
  );
});

export const tracksLayer: ChartLayer = {
  key: 'tracks',
  isDrawn: (state) => !getIsAutoRouteModeEnabled(state) && !isInMode(state, [ROOT_MODE.ROUTE_WEATHER]),
  Layer: MapTrackSource,
};
