import type { Item } from '@/core/items/item';
import { getItemVisibility } from '@/core/items/itemVisibility';
import { type Coordinates, getDistanceToCoordinates, lengthOf } from '@/measures/geodesy';
import { kmToNauticalMiles } from '@/measures/units';
import { correlateColorIconIdFromClientToServer } from '../../places/icons/deviceIcons';
import { PLACE_ICON_NAMES } from '../../places/icons/placeColors';

/** A place, route or track. */
export interface Filtered extends Item {
  category_id?: string;
  color_id?: number;
  geometry?: { coordinates: Coordinates | readonly Coordinates[] } | null;
  line?: readonly Coordinates[];
  length?: number;
}

type Test = (item: Filtered) => boolean;

/** What an option asks for, seen from a position. */
type Rule = (option: string, from: Coordinates | null) => Test;

const everything: Test = () => true;

/** In the device's own time zone; a week begins on Sunday. */
const startOf = (period: string, now = new Date()): Date | undefined => {
  const [year, month, day] = [now.getFullYear(), now.getMonth(), now.getDate()];
  switch (period) {
    case 'today':
      return new Date(year, month, day);
    case 'this_week':
      return new Date(year, month, day - now.getDay());
    case 'this_month':
      return new Date(year, month, 1);
    case 'this_year':
      return new Date(year, 0, 1);
    default:
      return undefined;
  }
};

const isLine = (coordinates: Coordinates | readonly Coordinates[]): coordinates is readonly Coordinates[] =>
  typeof coordinates[0] !== 'number';

/** Nautical miles from a position to a point, or to the beginning of a line. */
const milesFrom = (from: Coordinates, { geometry, line }: Filtered) => {
  const coordinates = line ?? geometry?.coordinates;
  const point = coordinates && isLine(coordinates) ? coordinates[0] : coordinates;
  return point ? kmToNauticalMiles(getDistanceToCoordinates(from, point)) : Number.NaN;
};

const milesLong = ({ geometry, line, length }: Filtered) => {
  const coordinates = line ?? geometry?.coordinates;
  return coordinates && isLine(coordinates)
    ? kmToNauticalMiles(lengthOf({ line, length, geometry: { coordinates } }))
    : Number.NaN;
};

const DISTANCES: Partial<Record<string, (miles: number) => boolean>> = {
  less_1_nm: (miles) => miles <= 1,
  less_10_nm: (miles) => miles <= 10,
  less_30_nm: (miles) => miles <= 30,
  more_30_nm: (miles) => miles > 30,
};
const LENGTHS: Partial<Record<string, (miles: number) => boolean>> = {
  shorter_10_nm: (miles) => miles < 10,
  shorter_50_nm: (miles) => miles < 50,
};

/** The place in the list is the colour's id. */
const colors: readonly string[] = PLACE_ICON_NAMES;

const ofCategory: Rule =
  (option) =>
  ({ category_id }) =>
    category_id === option;

/** By the id of the group in which an option is offered. */
export const FILTER_RULES: Partial<Record<string, Rule>> = {
  dateCreated: (option) => {
    const start = startOf(option)?.getTime();
    return start === undefined ? everything : ({ created_at }) => Date.parse(created_at ?? '') >= start;
  },
  distance: (option, from) => {
    const isWithin = DISTANCES[option];
    return isWithin && from ? (item) => isWithin(milesFrom(from, item)) : everything;
  },
  length: (option) => {
    const isWithin = LENGTHS[option];
    return isWithin ? (item) => isWithin(milesLong(item)) : everything;
  },
  hidden: (option) => (item) => getItemVisibility(item) === (option === 'not_hidden'),
  category: ofCategory,
  waypointCreationCategory: ofCategory,
  color: (option) => {
    const shown = colors.indexOf(option);
    return ({ category_id, color_id }) =>
      color_id === correlateColorIconIdFromClientToServer(category_id, shown);
  },
  other:
    (option) =>
    ({ deleted }) =>
      Boolean(deleted) === (option === 'deleted_only'),
};
