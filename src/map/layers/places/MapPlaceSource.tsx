import { memo, useMemo } from 'react';
import { useSelector } from 'react-redux';
import { getMapOverlayRootModeStack } from '@/chart/modes/overlayState';
import type { Place } from '@/content/places/place';
import { getVisiblePlaces } from '@/content/places/placesState';
import { PlaceSourceShape } from './PlaceSourceShape';
import { placeCollection } from './placeFeatures';

export const PLACE_SOURCE_ID = 'PLACE_SOURCE';

interface Props {
  color: string;
  /** Instead of those that the user sees on the chart. */
  places?: Place[];
}

/** The user's own places, the bookmarks among them; while the bin is open, what lies in it. */
export const MapPlaceSource = memo(function MapPlaceSource({ color, places }: Props) {
  const isBinOpen = useSelector(getMapOverlayRootModeStack).some((mode) =>
    mode.includes('DATA_MANAGEMENT_MY_BIN'),
  );
  const selectVisible = useMemo(() => getVisiblePlaces(isBinOpen), [isBinOpen]);
  const visible = useSelector(selectVisible);
  const shown = places ?? visible;
  const geoJson = useMemo(() => placeCollection(shown, color), [shown, color]);
  return <PlaceSourceShape color={color} geoJson={geoJson} sourceId={PLACE_SOURCE_ID} />;
});
