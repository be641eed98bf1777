import { memo, useDeferredValue, useMemo } from 'react';
import { useSelector } from 'react-redux';
import { type ChartLayer, isInMode, isTypeSelected } from '@/chart/layers/chartLayer';
import { collectionOf, pointFeature } from '@/chart/layers/features';
import { DARK_MODE } from '@/chart/mapColors';
import { ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import { getIsBinOpen } from '@/chart/modes/overlayState';
import { PLACES_EDIT_MODES } from '@/chart/modes/rootModes';
import { InRow, MapLayer, ShapeSource } from '@/chart/view/parts';
import type { HomeHarbor } from '@/core/session/user';
import { t } from '@/i18n/texts';
import { TRACK_TYPES } from '../../tracks/track';
import { type EditPlace, getEditPlace } from '../editPlaceState';
import { getHomeHarborIsSet } from '../homeHarbor/homeHarbor';
import { computePlaceIconColor, isZorvikPlaceCategory } from '../icons/deviceIcons';
import type { Place } from '../place';
import { getVisiblePlaces } from '../placesState';
import { getSelectedTrackPlaces } from '../trackPlaces';
import { PlaceSourceShape } from './PlaceSourceShape';
import { placeCollection } from './placeFeatures';
import { editedHomeHarborStyle, homeHarborStyle, TRACK_PLACE_STYLE } from './placeStyles';

const harborShape = ({ id, _id, geometry }: HomeHarbor = {}) =>
  (id || _id) && geometry
    ? collectionOf([
        pointFeature(geometry.coordinates, {
          title: t('home_harbor'),
          type: ORVANE_QUERY_FEATURES.HOME_HARBOR,
        }),
      ])
    : undefined;

const PlaceHomeHarborSource = memo(function PlaceHomeHarborSource({ color }: { color: string }) {
  const harbor = useSelector(getHomeHarborIsSet);
  const shape = useMemo(() => harborShape(harbor), [harbor]);
  const style = useMemo(() => homeHarborStyle(color), [color]);
  return shape ? (
    <ShapeSource id="HOME_HARBOR_SOURCE" shape={shape}>
      <MapLayer id={ORVANE_QUERY_FEATURES.HOME_HARBOR} type="symbol" style={style} />
    </ShapeSource>
  ) : null;
});

const PLACE_SOURCE_ID = 'PLACE_SOURCE';

interface MapPlaceProps {
  color: string;
  /** Instead of those that the user sees on the chart. */
  places?: Place[];
}

/** The user's own places, the bookmarks among them; while the bin is open, what lies in it. */
export const MapPlaceSource = memo(function MapPlaceSource({ color, places }: MapPlaceProps) {
  // The list comes first: thousands of places are drawn anew.
  const isBinOpen = useDeferredValue(useSelector(getIsBinOpen));
  const selectVisible = useMemo(() => getVisiblePlaces(isBinOpen), [isBinOpen]);
  const visible = useSelector(selectVisible);
  const shown = places ?? visible;
  const geoJson = useMemo(() => placeCollection(shown, color), [shown, color]);
  return <PlaceSourceShape color={color} geoJson={geoJson} sourceId={PLACE_SOURCE_ID} />;
});

export const placesLayer: ChartLayer = {
  key: 'places',
  isDrawn: (state) => !isInMode(state, PLACES_EDIT_MODES) && !isTypeSelected(state, [TRACK_TYPES.TRACK]),
  Layer: ({ color }) => (
    <>
      <InRow row="homeHarbor">
        <PlaceHomeHarborSource color={color} />
      </InRow>
      <MapPlaceSource color={color} />
    </>
  ),
};

const editedShape = ({ id, title, categoryId, colorId, coordinates }: EditPlace, color: string) =>
  coordinates &&
  collectionOf([
    pointFeature(coordinates, {
      _id: id,
      title,
      category_id: categoryId,
      isZorvikPlaceCategory: isZorvikPlaceCategory(categoryId),
      backdropColor: computePlaceIconColor(categoryId, colorId, color === DARK_MODE),
    }),
  ]);

/** The place that is being edited, as it will look. */
const OrvaneEditPlaceSource = memo(function OrvaneEditPlaceSource({ color }: { color: string }) {
  const place = useSelector(getEditPlace);
  const shape = useMemo(() => editedShape(place, color), [place, color]);
  const harborStyle = useMemo(() => editedHomeHarborStyle(color), [color]);
  if (!shape) {
    return null;
  }
  return place.isHomeHarbor ? (
    <ShapeSource id="EDIT_PLACE_HOME_HARBOR_SOURCE" shape={shape}>
      <MapLayer id="EDIT_PLACE_HOME_HARBOR" type="symbol" style={harborStyle} />
    </ShapeSource>
  ) : (
    <PlaceSourceShape color={color} geoJson={shape} sourceId="EDIT_PLACE_SOURCE" />
  );
});

export const editPlaceLayer: ChartLayer = {
  key: 'editPlace',
  isDrawn: (state) => isInMode(state, PLACES_EDIT_MODES),
  Layer: OrvaneEditPlaceSource,
};

const toFeature = ({ _id, title, category_id, geometry }: Place) =>
  geometry
    ? pointFeature(geometry.coordinates, { _id, title, category_id, type: ORVANE_QUERY_FEATURES.PLACE })
    : [];

/** What was marked along the selected track. Takes the place of the user's other places. */
const TrackPlaceSource = memo(function TrackPlaceSource({ places }: { places?: Place[] }) {
  const recorded = useSelector(getSelectedTrackPlaces);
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

export const trackPlacesLayer: ChartLayer = {
  key: 'trackPlaces',
  isDrawn: (state) => isTypeSelected(state, [TRACK_TYPES.TRACK]) && !getEditPlace(state).coordinates,
  Layer: () => <TrackPlaceSource />,
};
