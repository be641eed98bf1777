import { memo, useMemo } from 'react';
import { useSelector } from 'react-redux';
import { type ChartLayer, isInMode } from '@/chart/layers/chartLayer';
import { collectionOf, pointFeature } from '@/chart/layers/features';
import { getIconSize } from '@/chart/layers/layerStyles';
import { ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { isItemTrack, type SelectedItem } from '@/chart/selection/selectedItem';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { MapLayer, type MapLayerStyle, ShapeSource } from '@/chart/view/parts';
import type { RootState } from '@/core/store/types';
import { getMarkerPosition } from './tracksState';

const { TRACK_IMAGE, TRACK_MARKER } = ORVANE_QUERY_FEATURES;

const PHOTO: MapLayerStyle = {
  iconImage: 'photo',
  iconSize: getIconSize(),
  iconAllowOverlap: true,
  textOptional: true,
};
const MARKER: MapLayerStyle = { iconImage: 'trackMarker', iconSize: 1.4 };

/** In the order of the gallery, newest first. Some records have their positions as texts. */
const photoShape = ({ images = [] }: SelectedItem) =>
  collectionOf(
    images.toReversed().flatMap((image, trackImageIndex) => {
      const position =
        'latitude' in image && 'longitude' in image
          ? [image.longitude, image.latitude].map((degrees) => Number(degrees ?? Number.NaN))
          : [];
      return position.length > 0 && position.every(Number.isFinite)
        ? pointFeature(position, { trackImageIndex, type: TRACK_IMAGE })
        : [];
    }),
  );

/** Where the photos of the selected track were taken. */
const TrackImagesSource = memo(function TrackImagesSource({ track }: { track: SelectedItem }) {
  const shape = useMemo(() => photoShape(track), [track]);
  return (
    <ShapeSource id="TRACK_IMAGES_SOURCE" shape={shape}>
      <MapLayer id={TRACK_IMAGE} type="symbol" minZoomLevel={7} style={PHOTO} />
    </ShapeSource>
  );
});

export const trackPhotosLayer: ChartLayer = {
  key: 'trackPhotos',
  isDrawn: (state) => isItemTrack(getSelectedItem(state)),
  Layer: () => {
    const track = useSelector(getSelectedItem);
    return track && <TrackImagesSource track={track} />;
  },
};

/** The point of the selected track at which its graph stands. */
const TrackMarker = () => {
  const position = useSelector(getMarkerPosition);
  const shape = useMemo(() => collectionOf(position ? [pointFeature(position, {})] : []), [position]);
  return (
    <ShapeSource id="TRACK_MARKER_SOURCE" shape={shape}>
      <MapLayer id={TRACK_MARKER} type="symbol" style={MARKER} />
    </ShapeSource>
  );
};

/** Older tracks have bare numbers instead of samples; others have nothing. */
const hasSamples = (state: RootState) => {
  const item = getSelectedItem(state);
  const samples = item && 'speed_distribution' in item ? item.speed_distribution : [];
  return Array.isArray(samples) && samples.length > 0 && typeof samples[0] !== 'number';
};

/** Where a track has graphs. What an earlier run has left of its last one belongs to no other place. */
const GRAPHS = [ROOT_MODE.FULL_INSPECTOR, ROOT_MODE.TRACKS_COMPARING];

export const trackMarkerLayer: ChartLayer = {
  key: 'trackMarker',
  isDrawn: (state) => isInMode(state, GRAPHS) && isItemTrack(getSelectedItem(state)) && hasSamples(state),
  Layer: TrackMarker,
};
