import type { Item } from '@/core/items/item';
import { PLACE_TYPES, ROUTE_TYPES, TRACK_TYPES } from '@/core/items/itemTypes';
import { MEASURED_FIELDS } from '@/core/items/measuredFields';
import type { Photo, Review, TrackImage } from '@/core/items/photos';
import { withFieldsOf } from '@/core/outbox/itemEdits';
import type { Position } from '@/measures/geodesy';
import { getDateCompareFunction } from '@/measures/time';
import { isNumeric } from '@/measures/validators';
import type { ChartAttribute, ChartIcon } from './chartObjects';

export type SelectedGeometry =
  { type: 'Point'; coordinates: Position } | { type: 'LineString'; coordinates: Position[] };

export const SEARCH_TYPES = {
  SEARCH_RESULT: 'SEARCH_RESULT',
  LOCAL_SEARCH_RESULT: 'LOCAL_SEARCH_RESULT',
} as const;
export const CHART_OBJECT_TYPES = { CHART_OBJECT: 'CHART_OBJECT' } as const;
export const TIDE_STATION_TYPES = { TIDE_STATION: 'TIDE_STATION' } as const;
export const VESSEL_TYPES = { VESSEL: 'VESSEL' } as const;

/** Everything that can be selected on the chart or in a list. */
export const SelectedItemTypes = {
  ...ROUTE_TYPES,
  ...PLACE_TYPES,
  ...TRACK_TYPES,
  ...SEARCH_TYPES,
  ...CHART_OBJECT_TYPES,
  ...TIDE_STATION_TYPES,
  ...VESSEL_TYPES,
} as const;

/** Where a selection came from, for analytics. */
export enum SelectedFromReferrer {
  ExploreNearby = 'explore_nearby',
  POIsSearch = 'poi_search',
  SavedList = 'saved_list',
  Chart = 'chart',
}

/** The zoom that frames an item which names none. */
export const DEFAULT_SELECTION_ZOOM_LEVEL = 18;

export type SelectedPhoto = Photo | TrackImage;

/** The item's own record, whatever it is, with what selecting needs of it. */
export interface SelectedItem extends Item {
  title?: string;
  name?: string;
  geometry?: SelectedGeometry;
  /** The point that the camera prefers to the geometry. */
  position?: Position;
  latitude?: number;
  longitude?: number;
  item_zoom_level?: number;
  /** The owner, under either name. */
  user_id?: string;
  _user_id?: string;
  images?: SelectedPhoto[];
  reviews?: Review[];
  /** Metres. */
  depth?: number;
  description?: string | null;
  category_id?: string;
  color_id?: number;
  /** The user's own share of a saved item. */
  share_id?: string;

  /** Of public places and search results. */
  category?: string;
  adm2?: string;
  source?: string;

  /** Of an object on the chart. */
  icons?: ChartIcon[];
  attributes?: ChartAttribute[];
  category_description?: string;

  /** Of a vessel: metres per second, degrees, and when it reported. */
  speed?: number;
  heading?: number;
  modified_at?: string;
  details?: Record<string, unknown>;

  /** Of a tide station. */
  tide_id?: string;
  iconName?: string;
  events?: { day: number; highAt: number; lowAt: number; turns: { at: number; isHigh: boolean }[] }[];
}

const isOneOf = (values: Record<string, string>, item?: SelectedItem | null) =>
  item?.item_type !== undefined && Object.values(values).includes(item.item_type);

export const getIsSelectedItemNewPlace = (item?: SelectedItem | null) =>
  item?.item_type === PLACE_TYPES.NEW_PLACE;
export const isPointSelected = (item?: SelectedItem | null) => item?.geometry?.type === 'Point';
export const isRouteSelected = (item?: SelectedItem | null) => item?.geometry?.type === 'LineString';
export const isSavedSharedRouteSelected = (item?: SelectedItem | null) =>
  item?.item_type === ROUTE_TYPES.SAVED_ROUTE;
/** A track that can be shown whole; one that is still being recorded can't. */
export const isItemTrack = (item?: SelectedItem | null) =>
  isOneOf(TRACK_TYPES, item) && item?.item_type !== TRACK_TYPES.NEW_TRACK;
/** Something place-like with a position of its own: what can become a place, a destination, a home harbour. */
export const isPlaceLike = (item?: SelectedItem | null) =>
  isOneOf({ ...PLACE_TYPES, ...CHART_OBJECT_TYPES, ...SEARCH_TYPES }, item);

const newestReviewFirst = getDateCompareFunction('created_at');

/** Newest first, without those of the given user. */
export const sortReviews = (reviews: readonly Review[], userId?: string): Review[] =>
  reviews.filter(({ _user_id }) => !userId || _user_id !== userId).sort(newestReviewFirst);

const isPosition = (value: unknown): value is Position =>
  Array.isArray(value) && isNumeric(value[0]) && isNumeric(value[1]);
const isLine = (value: unknown): value is Position[] => Array.isArray(value) && isPosition(value[0]);

export const geometryOf = (coordinates: unknown): SelectedGeometry | undefined => {
  if (isPosition(coordinates)) {
    // Imported places may have an elevation as well.
    const [longitude, latitude] = coordinates;
    return { type: 'Point', coordinates: [longitude, latitude] };
  }
  return isLine(coordinates) ? { type: 'LineString', coordinates } : undefined;
};

/** Of a long track there is only the line of the chart, until more is needed. */
export interface WithGeometry {
  geometry?: { coordinates: unknown };
  line?: unknown;
}

/** A stored place, route or track as it is selected. Some lack the kind of their geometry. */
export const toSelectedItem = <Stored extends Item & WithGeometry>(
  item: Stored,
): Omit<Stored, 'geometry'> & SelectedItem => ({
  ...item,
  geometry: geometryOf(item.line ?? item.geometry?.coordinates),
});

/** What was measured along a long track, and the name by which its record tells of that. */
export interface MeasuredTrack {
  name: string;
  geometry?: SelectedGeometry;
  speed_distribution?: unknown;
}

/** The track with that, if it is the one that is meant. */
export const withMeasured = (item: SelectedItem | null, measured: MeasuredTrack | null) => {
  if (!item || !measured || item.measured !== measured.name) {
    return item;
  }
  const { name: _name, ...brought } = measured;
  return withFieldsOf(item, brought, MEASURED_FIELDS);
};

/** The pin that a press on open water drops. */
export const newPlacePin = (
  title: string,
  coordinates: Position,
  item_zoom_level?: number,
): SelectedItem => ({
  title,
  item_type: PLACE_TYPES.NEW_PLACE,
  item_zoom_level,
  latitude: coordinates[1],
  longitude: coordinates[0],
  geometry: { type: 'Point', coordinates },
});

const pair = (longitude: unknown, latitude: unknown): Position | undefined =>
  isNumeric(longitude) && isNumeric(latitude) ? [longitude, latitude] : undefined;

/** Where an item lies, under whichever names its source has for that. */
export const positionOf = (item: SelectedItem & { lon?: number; lat?: number }): Position | undefined => {
  const { longitude, latitude, lon, lat, position, geometry } = item;
  return (
    pair(longitude, latitude) ??
    pair(lon, lat) ??
    position ??
    (geometry?.type === 'Point' ? geometry.coordinates : undefined)
  );
};

/** Where one gets to an item: a route or track at its first point. */
export const startOf = (item: SelectedItem): Position | undefined =>
  item.position ??
  (item.geometry?.type === 'LineString' ? item.geometry.coordinates[0] : item.geometry?.coordinates);
