import type { Feature } from 'geojson';
import { memo, useMemo, useRef } from 'react';
import { shallowEqual } from 'react-redux';
import type { ChartLayer } from '@/chart/layers/chartLayer';
import { collectionOf, lineFeature } from '@/chart/layers/features';
import { getColor } from '@/chart/mapColors';
import { MapLayer, ShapeSource } from '@/chart/view/parts';
import { useSelectorInFront } from '@/core/location/useSelectorInFront';
import { adjustCoordinates } from '@/measures/geodesy';
import { getRecordedPieces } from './recordingSelectors';
import { positionOf, type RecordingTrackState } from './recordingState';

const RECORDING_TRACK = 'RECORDING_TRACK';

const NONE: Feature[] = [];

type Pieces = RecordingTrackState['pieces'];

const known = new WeakMap<Pieces[number], Feature[]>();
const toFeature = (piece: Pieces[number], index: number, pieces: Pieces): Feature[] => {
  // Each begins where the last one ends.
  const line = adjustCoordinates([...(pieces[index - 1]?.slice(-1) ?? []), ...piece].map(positionOf));
  return line.length > 1 ? [lineFeature(line, { type: RECORDING_TRACK }, `${RECORDING_TRACK}/${index}`)] : [];
};
const featureOf = (...[piece, index, pieces]: Parameters<typeof toFeature>) => {
  const feature = known.get(piece) ?? toFeature(piece, index, pieces);
  known.set(piece, feature);
  return feature;
};

interface LineProps {
  id: string;
  source: string;
  features: Feature[];
  color: string;
}

const Line = memo(function Line({ id, source, features, color }: LineProps) {
  const shape = useMemo(() => collectionOf(features), [features]);
  const style = useMemo(
    () => ({
      lineColor: getColor('SECTOR_3', color),
      lineJoin: 'round',
      lineCap: 'round',
      lineWidth: ['interpolate', ['linear'], ['zoom'], 9, 2, 17, 5],
    }),
    [color],
  );
  return features.length > 0 ? (
    <ShapeSource id={source} shape={shape}>
      <MapLayer id={id} type="line" minZoomLevel={3} style={style} />
    </ShapeSource>
  ) : null;
});

/** The same list as long as all in it are the same. */
const useSteady = (features: Feature[]) => {
  const steady = useRef(features);
  if (!shallowEqual(steady.current, features)) {
    steady.current = features;
  }
  return steady.current;
};

/**
 * The track that is being recorded. Phones take in a source as a whole: so the newest piece, which changes with each
 * position, has one of its own.
 */
const MapTrackRecordingSource = memo(function MapTrackRecordingSource({ color }: { color: string }) {
  const pieces = useSelectorInFront(getRecordedPieces);
  const features = pieces.map(featureOf);
  const finished = useSteady(features.slice(0, -1).flat());
  return (
    <>
      <Line id="RECORDED_TRACK" source="TRACK_RECORDED_SOURCE" features={finished} color={color} />
      <Line
        id={RECORDING_TRACK}
        source="TRACK_RECORDING_SOURCE"
        features={features.at(-1) ?? NONE}
        color={color}
      />
    </>
  );
});

export const recordingLayer: ChartLayer = { key: 'recording', Layer: MapTrackRecordingSource };
