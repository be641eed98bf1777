import { ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import { amongst, type ChartItem, selectedItemOf } from '@/chart/selection/chartItem';
import { kindOf } from '@/chart/selection/mapFeatures';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import type { MapFeature } from '@/chart/selection/selectionActions';
import { PLACE_TYPES } from '../places/place';
import { getAllPlaces } from '../places/placesState';
import { getNavilyPlacesArray } from './partner/partnerState';
import type { PublicPlace } from './publicPlace';
import { constructPublicPlacePartial } from './publicPlaceFeature';
import { getVisiblePublicPlaces } from './publicPlacesState';

type Find = NonNullable<ChartItem['find']>;

const findLoaded = amongst(getVisiblePublicPlaces);
const findBookmarked = amongst(getAllPlaces);
/** Those that the user has opened or bookmarked are there offline, too. */
export const findKept: Find = (state, feature) =>
  findLoaded(state, feature) ?? findBookmarked(state, feature);

/** All that is known of a place of the partner's, or what the search around the map has told of it. */
const findOfPartner: Find = (state, feature) => {
  const id = feature.properties?.navily_id;
  const isMeant = ({ navily_id }: PublicPlace) => navily_id !== undefined && navily_id === id;
  const loaded = getVisiblePublicPlaces(state).find(isMeant);
  const listed = getNavilyPlacesArray(state).find(isMeant);
  return (
    (loaded && selectedItemOf(loaded)) ??
    (listed && selectedItemOf(listed, PLACE_TYPES.NAVILY_PUBLIC_PLACE)) ??
    feature
  );
};

const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined);
const told = new WeakMap<MapFeature, SelectedItem>();

/** What the feature itself tells. It stays the same one for as long as it is shown. */
const itemOf = (feature: MapFeature): SelectedItem => {
  const { id, name, category_id, navily_id } = feature.properties ?? {};
  const known = told.get(feature) ?? {
    ...constructPublicPlacePartial(feature.geometry, {
      id: textOf(id),
      name: textOf(name),
      category: textOf(category_id),
    }),
    navily_id,
  };
  told.set(feature, known);
  return known;
};

/** What the geocoder has found. */
const isWhole = (feature: MapFeature): feature is MapFeature & SelectedItem => 'item_type' in feature;

/** A search tells the id under another name. */
const findOfSearch: Find = (state, feature) =>
  isWhole(feature)
    ? feature
    : (findKept(state, { properties: { _id: feature.properties?.id } }) ?? itemOf(feature));

/** The public place behind a feature of the chart, as far as it is known. */
export const findPublicPlace: Find = (state, feature) => {
  switch (kindOf(feature)) {
    case ORVANE_QUERY_FEATURES.PUBLIC_PLACE:
      return findKept(state, feature);
    case ORVANE_QUERY_FEATURES.NAVILY_PUBLIC_PLACE:
      return findOfPartner(state, feature);
    default:
      return findOfSearch(state, feature);
  }
};
