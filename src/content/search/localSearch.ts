import { ownNameOf } from '@/chart/selection/itemName';
import { findItem, getQueryFeatureType } from '@/chart/selection/knownItems';
import { type SelectedItem, toSelectedItem, type WithGeometry } from '@/chart/selection/selectedItem';
import { PLACE_TYPES, type Place } from '@/content/places/place';
import { getPlaces } from '@/content/places/placesState';
import type { Route } from '@/content/routes/route';
import { getRoutes } from '@/content/routes/routesState';
import type { Track } from '@/content/tracks/track';
import { getTracks } from '@/content/tracks/tracksState';
import type { Item } from '@/core/items/item';
import type { RootState } from '@/core/store/types';
import type { Position } from '@/measures/geodesy';
import { type SearchResultFeature, SearchType } from './searchResult';

/** A place has a title, a route or track a name. */
type Named = Item &
  Partial<Pick<Place, 'title' | 'category_id' | 'color_id'>> &
  Pick<Route | Track, 'name'> &
  WithGeometry & { type?: string };

const toResult = (item: Named): SearchResultFeature => ({
  type: 'Feature',
  geometry: toSelectedItem(item).geometry,
  properties: {
    itemType: item.item_type,
    // Imported items have no id of their own until the cloud has given one.
    id: item._id ?? item.client_id,
    client_id: item.client_id,
    name: ownNameOf(item),
    category_id: item.category_id,
    color_id: item.color_id,
    searchType: SearchType.local,
  },
});

/** Those of the user's items whose name contains the text, wherever. What lies in the bin isn't found. */
export const searchLocally = (items: readonly Named[] = [], text = ''): SearchResultFeature[] => {
  const wanted = text.toLowerCase();
  return items
    .filter(
      (item) =>
        !item.deleted &&
        item.type !== PLACE_TYPES.PUBLIC_PLACE &&
        (ownNameOf(item) ?? '').toLowerCase().includes(wanted),
    )
    .map(toResult);
};

export const searchLocalResources = (text: string, state: RootState): SearchResultFeature[] =>
  [getPlaces(state), getTracks(state), getRoutes(state)].flatMap((items) => searchLocally(items, text));

/** The whole record behind a result of the user's own. Nothing if it has been deleted meanwhile. */
export const getItemByTypeAndId = (
  state: RootState,
  itemType: string | undefined,
  id: string | undefined,
  clientId?: string,
): SelectedItem | undefined => {
  const properties = { type: getQueryFeatureType(itemType), _id: id, client_id: clientId };
  const item = findItem(state, { properties });
  return item?.deleted ? undefined : item;
};

/** Where a result lies now: an item of the user's own may have been moved since it was found. */
export const getItemCoordinates = (
  state: RootState,
  { geometry, properties: { itemType, id, client_id } }: SearchResultFeature,
): Position | undefined => {
  const place = itemType ? getItemByTypeAndId(state, itemType, id, client_id)?.geometry : geometry;
  return place?.type === 'Point' ? place.coordinates : undefined;
};
