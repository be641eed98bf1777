import { PLACE_TYPES } from '@/content/places/place';
import { ROUTE_TYPES } from '@/content/routes/route';
import { TRACK_TYPES } from '@/content/tracks/track';
import { AUTO_ROUTE_FEATURES, EDITABLE_ROUTE_FEATURES, ORVANE_QUERY_FEATURES } from '../mapConstants';
import { CHART_OBJECT_TYPES, SEARCH_TYPES, TIDE_STATION_TYPES, VESSEL_TYPES } from './selectedItem';
import type { MapFeature } from './selectionActions';

/** Half the side of the square, in points, in which a finger meets something. */
export const INSPECTOR_HIT_SLOP_VALUE = 21;
/** Metres: how far around a press chart objects are looked for at zoom 1. */
export const MAX_SELECTION_PADDING = 655360;

/** Metres per second: a vessel that is faster moves. */
export const RADAR_STILL_SPEED_THRESHOLD = 0.5;

export const TIDE_STATION_FEATURE = ORVANE_QUERY_FEATURES.TIDE_STATION;
export const CURRENT_STATION_FEATURE = ORVANE_QUERY_FEATURES.CURRENT_STATION;

/** What the mini inspector draws at the selection. */
export const POINT_TYPE = 'MINI_INSPECTOR/POINT';
export const BEARING_TYPE = 'MINI_INSPECTOR/BEARING';

/** The kinds of content that the inspectors show. */
export enum MiniInspectorSelectionType {
  Metadata = 0,
  PublicPlace = 1,
  Place = 2,
  HomeHarbor = 3,
  Route = 4,
  Track = 5,
  VesselMoving = 6,
  VesselStill = 7,
  Search = 8,
  TideStation = 9,
  PinnedLocation = 10,
}
const Content = MiniInspectorSelectionType;
const Kind = ORVANE_QUERY_FEATURES;

/** Groups of neighbours; each name is the key of the group's text too. */
export type NearbyGroup =
  | 'nearby_waypoints'
  | 'nearby_routes'
  | 'nearby_tracks'
  | 'nearby_public_places'
  | 'nearby_tide_stations'
  | 'nearby_chart_objects'
  | 'nearby_vessels';

interface FeatureKind {
  item: string;
  content: MiniInspectorSelectionType;
  group: NearbyGroup;
}

/** What each of our own features on the map stands for. */
const FEATURE_KINDS: Record<string, FeatureKind> = {
  [Kind.ROUTE]: { item: ROUTE_TYPES.ROUTE, content: Content.Route, group: 'nearby_routes' },
  [Kind.TRACK]: { item: TRACK_TYPES.TRACK, content: Content.Track, group: 'nearby_tracks' },
  [Kind.PLACE]: { item: PLACE_TYPES.PLACE, content: Content.Place, group: 'nearby_waypoints' },
  [Kind.HOME_HARBOR]: {
    item: PLACE_TYPES.HOME_HARBOR,
    content: Content.HomeHarbor,
    group: 'nearby_waypoints',
  },
  [Kind.PUBLIC_PLACE]: {
    item: PLACE_TYPES.PUBLIC_PLACE,
    content: Content.PublicPlace,
    group: 'nearby_public_places',
  },
  [Kind.PUBIC_PLACE_SEARCH_RESULT]: {
    item: PLACE_TYPES.PUBLIC_PLACE,
    content: Content.PublicPlace,
    group: 'nearby_public_places',
  },
  [Kind.NAVILY_PUBLIC_PLACE]: {
    item: PLACE_TYPES.NAVILY_PUBLIC_PLACE,
    content: Content.PublicPlace,
    group: 'nearby_public_places',
  },
  [Kind.TIDE_STATION]: {
    item: TIDE_STATION_TYPES.TIDE_STATION,
    content: Content.TideStation,
    group: 'nearby_tide_stations',
  },
  [Kind.VESSEL_MOVING]: { item: VESSEL_TYPES.VESSEL, content: Content.VesselMoving, group: 'nearby_vessels' },
  [Kind.VESSEL_STILL]: { item: VESSEL_TYPES.VESSEL, content: Content.VesselStill, group: 'nearby_vessels' },
};

interface ItemKind {
  content: MiniInspectorSelectionType;
  /** The kind of feature under which the item is found again. */
  feature?: string;
}
const publicPlace: ItemKind = { content: Content.PublicPlace, feature: Kind.PUBLIC_PLACE };
const search: ItemKind = { content: Content.Search, feature: Kind.PLACE };
const place: ItemKind = { content: Content.Place, feature: Kind.PLACE };
const route: ItemKind = { content: Content.Route, feature: Kind.ROUTE };
const track: ItemKind = { content: Content.Track, feature: Kind.TRACK };

const ITEM_KINDS: Record<string, ItemKind> = {
  // Among the places, where the user's bookmark of it stands.
  [PLACE_TYPES.PUBLIC_PLACE]: { content: Content.PublicPlace, feature: Kind.PLACE },
  [PLACE_TYPES.NAVILY_PUBLIC_PLACE]: { content: Content.PublicPlace, feature: Kind.NAVILY_PUBLIC_PLACE },
  [PLACE_TYPES.PUBLIC_PLACE_PARTIAL]: publicPlace,
  [PLACE_TYPES.PUBLIC_BOOKMARK]: publicPlace,
  [PLACE_TYPES.NAVILY_PUBLIC_BOOKMARK]: publicPlace,
  [SEARCH_TYPES.SEARCH_RESULT]: search,
  [SEARCH_TYPES.LOCAL_SEARCH_RESULT]: search,
  [PLACE_TYPES.NEW_PLACE]: { content: Content.PinnedLocation, feature: Kind.PLACE },
  [PLACE_TYPES.PLACE]: place,
  [PLACE_TYPES.SHARED_PLACE]: place,
  [PLACE_TYPES.SAVED_PLACE]: place,
  [PLACE_TYPES.HOME_HARBOR]: { content: Content.HomeHarbor, feature: Kind.HOME_HARBOR },
  [ROUTE_TYPES.ROUTE]: route,
  [ROUTE_TYPES.SHARED_ROUTE]: route,
  [ROUTE_TYPES.SAVED_ROUTE]: route,
  [TRACK_TYPES.TRACK]: track,
  [TRACK_TYPES.NEW_TRACK]: track,
  [TRACK_TYPES.SHARED_TRACK]: track,
  [TRACK_TYPES.SAVED_TRACK]: track,
  [TIDE_STATION_TYPES.TIDE_STATION]: { content: Content.TideStation, feature: Kind.TIDE_STATION },
  [CHART_OBJECT_TYPES.CHART_OBJECT]: { content: Content.Metadata },
  [VESSEL_TYPES.VESSEL]: { content: Content.VesselStill, feature: Kind.VESSEL_STILL },
};

export const kindOf = ({ properties }: MapFeature): string | undefined =>
  typeof properties?.type === 'string' ? properties.type : undefined;

export const getNearbyGroup = (featureKind: string | undefined): NearbyGroup | undefined =>
  FEATURE_KINDS[featureKind ?? '']?.group;
export const getSelectionTypeByFeature = (featureKind: string): string =>
  FEATURE_KINDS[featureKind]?.item ?? PLACE_TYPES.NEW_PLACE;
export const getInspectorTypeByFeature = (featureKind: string): MiniInspectorSelectionType =>
  FEATURE_KINDS[featureKind]?.content ?? Content.PinnedLocation;

const isMovingVessel = (itemType: string, speed?: number) =>
  itemType === VESSEL_TYPES.VESSEL && speed !== undefined && speed > RADAR_STILL_SPEED_THRESHOLD;

export const getQueryFeatureType = (itemType?: string, speed?: number): string | undefined => {
  if (!itemType) {
    return Kind.PLACE;
  }
  return isMovingVessel(itemType, speed) ? Kind.VESSEL_MOVING : ITEM_KINDS[itemType]?.feature;
};

export const getMiniInspectorSelectionType = (
  itemType?: string,
  speed?: number,
): MiniInspectorSelectionType | undefined => {
  if (!itemType) {
    return Content.PinnedLocation;
  }
  return isMovingVessel(itemType, speed) ? Content.VesselMoving : ITEM_KINDS[itemType]?.content;
};

const editableKinds: string[] = Object.values(EDITABLE_ROUTE_FEATURES);
const selectableKinds: string[] = [
  ...editableKinds,
  ...Object.values(Kind),
  ...Object.values(AUTO_ROUTE_FEATURES),
];

const isOfKind = (kinds: string[]) => (feature: MapFeature) => kinds.includes(kindOf(feature) ?? '');
const isSelectable = isOfKind(selectableKinds);

export const getSelectableFeatures = (features: MapFeature[]) => features.filter(isSelectable);
export const getNonSelectableFeatures = (features: MapFeature[]) =>
  features.filter((feature) => !isSelectable(feature));
export const getEditRouteFeature = (features: MapFeature[]) => features.filter(isOfKind(editableKinds));
