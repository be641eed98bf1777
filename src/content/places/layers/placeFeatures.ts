import type { Feature, FeatureCollection, Point } from 'geojson';
import { collectionOf, pointFeature } from '@/chart/layers/features';
import { DARK_MODE } from '@/chart/mapColors';
import { ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import { computePlaceIconColor, isZorvikPlaceCategory } from '../icons/deviceIcons';
import { PLACE_TYPES, type Place } from '../place';
import { getTelvarCategory } from '../placeDefaults';

type PlaceFeature = Feature<Point>;

/** Bookmarks have these too. */
interface Listed extends Place {
  name?: string;
  navily_id?: string | number;
}

/** A bookmark whose category no chartplotter knows is drawn, and selected, as the chart's own public places are. */
const asPublicPlace = ({ category_id, navily_id }: Listed) => ({
  telvar_public_place_category_id: getTelvarCategory(category_id),
  type: ORVANE_QUERY_FEATURES.PUBLIC_PLACE,
  navily_id,
});

const toFeature = (place: Listed, isDark: boolean): PlaceFeature | undefined => {
  const { _id, client_id, title, name, category_id, color_id, geometry, item_type } = place;
  if (!geometry) {
    return undefined;
  }
  const isDeviceCategory = isZorvikPlaceCategory(category_id);
  return pointFeature(
    geometry.coordinates,
    {
      _id,
      title: title || name,
      category_id,
      type: ORVANE_QUERY_FEATURES.PLACE,
      isZorvikPlaceCategory: isDeviceCategory,
      backdropColor: computePlaceIconColor(category_id, color_id, isDark),
      ...(item_type === PLACE_TYPES.PUBLIC_BOOKMARK && !isDeviceCategory && asPublicPlace(place)),
    },
    client_id || _id,
  );
};

/** Places are replaced when they change, never changed, so a feature holds for as long as its place lives. */
const remembered = (isDark: boolean) => {
  const features = new WeakMap<Place, PlaceFeature | undefined>();
  return (place: Place) => {
    if (!features.has(place)) {
      features.set(place, toFeature(place, isDark));
    }
    return features.get(place) ?? [];
  };
};
const onLight = remembered(false);
const onDark = remembered(true);

/** One change among thousands of places makes one new feature, and the map takes in that one alone. */
export const placeCollection = (places: readonly Place[], color: string): FeatureCollection =>
  collectionOf(places.flatMap(color === DARK_MODE ? onDark : onLight));
