import type { Feature } from 'geojson';
import { memo, useMemo } from 'react';
import { useSelector } from 'react-redux';
import type { ChartLayer } from '@/chart/layers/chartLayer';
import { collectionOf, lineFeature } from '@/chart/layers/features';
import { getColor } from '@/chart/mapColors';
import { MapLayer, ShapeSource } from '@/chart/view/parts';
import { adjustCoordinates } from '@/measures/geodesy';
import { getRecordedPieces } from './recordingSelectors';
import { positionOf, type RecordingTrackState } from './recordingState';

const RECORDING_TRACK = 'RECORDING_TRACK';

type Pieces = RecordingTrackState['pieces'];

/** The map takes in the last piece alone when a position has come. */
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

/** The track that is being recorded. */
const MapTrackRecordingSource = memo(function MapTrackRecordingSource({ color }: { color: string }) {
  const pieces = useSelector(getRecordedPieces);
  const shape = useMemo(() => collectionOf(pieces.flatMap(featureOf)), [pieces]);
  const style = useMemo(
    () => ({
      lineColor: getColor('SECTOR_3', color),
      lineJoin: 'round',
      lineCap: 'round',
      lineWidth: ['interpolate', ['linear'], ['zoom'], 9, 2, 17, 5],
    }),
    [color],
  );
  return shape.features.length > 0 ? (
    <ShapeSource id="TRACK_RECORDING_SOURCE" shape={shape}>
      <MapLayer id={RECORDING_TRACK} type="line" minZoomLevel={3} style={style} />
    </ShapeSource>
  ) : null;
});

export const recordingLayer: ChartLayer = { key: 'recording', Layer: MapTrackRecordingSource };
