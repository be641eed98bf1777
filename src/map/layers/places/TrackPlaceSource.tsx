/*
 * Draws the places of the selected track, or those handed in, as symbols in one layer. It fills
 * the same source id as the component for the ordinary places, so only one of the two should be
 * mounted at a time.
 */
import { memo, useMemo } from 'react';
import { useSelector } from 'react-redux';
import { collectionOf, pointFeature } from '@/chart/layers/features';
import { ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import { MapLayer, ShapeSource } from '@/chart/view/parts';
import type { Place } from '@/content/places/place';
import { getSelectedTrackPlaces } from '@/content/places/trackPlaces';
import { PLACE_SOURCE_ID } from './MapPlaceSource';
import { TRACK_PLACE_STYLE } from './placeStyles';

/**
 * The empty array makes flatMap drop a place without geometry.
 */
const toFeature = ({ _id, title, category_id, geometry }: Place) =>
  geometry
    ? pointFeature(geometry.coordinates, { _id, title, category_id, type: ORVANE_QUERY_FEATURES.PLACE })
    : [];

/** What was marked along the selected track. Takes the place of the user's other places. */
export const MapPlaceSource = memo(function MapPlaceSource({ places }: { places?: Place[] }) {
  const recorded = useSelector(getSelectedTrackPlaces);
  // An empty list that is handed in still counts: only null or undefined lets the recorded places
  // through.
  const shown = places ?? recorded;
  const shape = useMemo(() => collectionOf(shown.flatMap(toFeature)), [shown]);
  return (
    <ShapeSource id={PLACE_SOURCE_ID} shape={shape}>
      <MapLayer
        id={ORVANE_QUERY_FEATURES.TRACK_PLACE}
        type="symbol"
        minZoomLevel={7}
        style={TRACK_PLACE_STYLE}
      />
    </ShapeSource>
  );
});
