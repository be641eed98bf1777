import { isServerId } from '@/content/items/itemLists';
import { PLACE_TYPES, type Place } from '@/content/places/place';
import { PLACE_CATEGORY_FALLBACK } from '@/content/places/placeDefaults';
import { RuROFlag } from '@/core/items/itemVisibility';
import { cleanedVyxId, type MarshalledItem, markOf, presentIds } from '../comparing/marshalled';
import { laidOver } from '../laidOver';
import { log } from '../syncLog';
import {
  categoryFromUnits,
  categoryOnUnits,
  convertCategoryToIconId,
  convertIconIdCategory,
} from './waypointIcons';

/** A place as chartplotters of the operating-system family tell of it. */
export interface UnitWaypoint {
  /** The unit's own id, in braces. */
  wpId: string;
  _id?: string | null;
  /** Some units don't keep it. */
  sync_id?: string;
  wpName?: string;
  description?: string | null;
  colorId?: number;
  iconId?: number;
  latitude?: number;
  longitude?: number;
  creationTime?: string;
  lastModificationTime?: string;
  flag?: number;
  alarmRadius?: number;
  depth?: number;
  zoomLevel?: number | string;
  deleted?: boolean;
}

export const marshalWaypoint = (waypoint: UnitWaypoint): MarshalledItem<UnitWaypoint> => {
  const { _id, wpId, sync_id, lastModificationTime = '', deleted = false } = waypoint;
  return {
    ids: presentIds(_id, wpId, sync_id, cleanedVyxId(wpId)),
    lts: lastModificationTime,
    deleted,
    data: waypoint,
  };
};

/** The position is in the geometry; only some places have it once more. */
const positionOf = ({ geometry, latitude, longitude }: Place) => {
  const [east = longitude, north = latitude] = geometry?.coordinates ?? [];
  return { latitude: north, longitude: east };
};

/** The cloud gives null, or nothing, where it isn't known. */
export const hasPosition = ({ latitude, longitude }: Pick<UnitWaypoint, 'latitude' | 'longitude'>) =>
  [latitude, longitude].every(Number.isFinite);

export const convertPlaceToWaypoint = (place: Place): Omit<UnitWaypoint, 'wpId'> => ({
  // Only the cloud's: other phones take it for that.
  _id: isServerId(place._id) ? place._id : null,
  colorId: place.color_id,
  creationTime: place.created_at,
  lastModificationTime: place.updated_at,
  ...positionOf(place),
  wpName: place.title,
  description: place.description,
  iconId: convertCategoryToIconId(categoryOnUnits(place.category_id)),
  flag: place.flags ?? 0,
  sync_id: place.sync_id,
  zoomLevel: place.zoomlevel,
  depth: place.depth,
  alarmRadius: place.alarm_radius,
});

const categoryOf = ({ iconId }: UnitWaypoint) => categoryFromUnits(convertIconIdCategory(iconId));

export const convertWaypointToPlace = (waypoint: UnitWaypoint): Place => {
  const { _id, wpId, latitude = 0, longitude = 0, lastModificationTime, deleted = false } = waypoint;
  return {
    color_id: waypoint.colorId,
    created_at: waypoint.creationTime,
    updated_at: lastModificationTime,
    latitude,
    longitude,
    client_id: wpId,
    title: waypoint.wpName,
    description: waypoint.description,
    deleted,
    deleted_at: deleted ? lastModificationTime : undefined,
    geometry: { type: 'Point', coordinates: [longitude, latitude] },
    category_id: categoryOf(waypoint) ?? PLACE_CATEGORY_FALLBACK,
    flags: waypoint.flag ?? 0,
    sync_id: waypoint.sync_id || cleanedVyxId(wpId),
    zoomlevel: waypoint.zoomLevel === undefined ? undefined : Number(waypoint.zoomLevel),
    depth: waypoint.depth,
    alarm_radius: waypoint.alarmRadius,
    item_type: PLACE_TYPES.PLACE,
    ...(isServerId(_id) && { _id }),
  };
};

/** Categories and icons don't match one to one. An icon that tells nothing new leaves the place's category. */
const categoryAfter = (waypoint: UnitWaypoint, { category_id: ours }: Place) => {
  const theirs = categoryOf(waypoint);
  const known = categoryOnUnits(ours);
  const isOther = waypoint.iconId !== undefined && waypoint.iconId !== convertCategoryToIconId(known);
  const isNews = isOther && (known ?? theirs) !== undefined;
  return isNews ? (theirs ?? PLACE_CATEGORY_FALLBACK) : ours;
};

/** Our place as somebody has changed it at the helm. */
export const placeChangedBy = (waypoint: UnitWaypoint, place: Place): Place => ({
  ...laidOver(place, convertWaypointToPlace(waypoint)),
  category_id: categoryAfter(waypoint, place),
  flags: waypoint.flag ?? place.flags,
});

/** The unit's waypoint as the place has been changed here. */
export const waypointChangedBy = (place: Place, waypoint: UnitWaypoint): UnitWaypoint => {
  const { iconId, ...wanted } = convertPlaceToWaypoint(place);
  const changed = Object.entries(wanted).filter(([, value]) => value !== undefined && value !== null);
  return {
    ...waypoint,
    ...Object.fromEntries(changed),
    iconId: categoryOnUnits(place.category_id) ? iconId : waypoint.iconId,
  };
};

const DIGITS = 4;

/** Cut off behind the fourth digit, not rounded. */
const reduced = (coordinate: number | undefined) => {
  const [whole, digits] = String(coordinate).split('.');
  return digits === undefined ? coordinate : Number(`${whole}.${digits.slice(0, DIGITS)}`);
};

/** Whether a waypoint has to be sent again, although its time is about the place's: by its name, or all of a hidden route point. */
export const isWaypointDifferentFromPlace = (waypoint: UnitWaypoint, place: Place) => {
  const wanted = convertPlaceToWaypoint(place);
  const isHiddenPoint = [waypoint.flag, place.flags].every((flag) => flag === RuROFlag.HideRoutePoint);
  const isDifferent = isHiddenPoint
    ? waypoint._id !== place._id ||
      reduced(waypoint.latitude) !== reduced(wanted.latitude) ||
      reduced(waypoint.longitude) !== reduced(wanted.longitude) ||
      waypoint.depth !== wanted.depth ||
      waypoint.colorId !== wanted.colorId ||
      waypoint.iconId !== wanted.iconId
    : waypoint.wpName !== place.title;
  if (isDifferent) {
    log(`${JSON.stringify(waypoint)} differs from ${JSON.stringify(place)}`);
  }
  return isDifferent;
};

const whereMade = ({ creationTime, latitude = 0, longitude = 0 }: Omit<UnitWaypoint, 'wpId'>) =>
  markOf(creationTime, ...[latitude, longitude].map((degrees) => Number(degrees).toFixed(DIGITS)));
/** By which a waypoint without an id of ours is known again. */
export const WAYPOINT_MARKS = {
  ours: (place: Place) => whereMade(convertPlaceToWaypoint(place)),
  theirs: whereMade,
};
