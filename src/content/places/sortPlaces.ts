import { getDistanceToCoordinates, type Position } from '@/measures/geodesy';
import type { SortedItem } from '@/measures/readable';
import { kmToNauticalMiles } from '@/measures/units';
import {
  sortAlphabeticallyByKey,
  sortArrayByDistance,
  sortByCategory,
  sortByDate,
  sortByGazetteer,
} from '../items/sorting/orders';
import type { SortingSetting } from '../items/sorting/sortingTypes';
import type { Place } from './place';

type SortedPlace = Place & SortedItem;

const withDistance =
  (from: Position) =>
  (place: SortedPlace): SortedPlace =>
    place.distance === undefined && place.geometry
      ? { ...place, distance: kmToNauticalMiles(getDistanceToCoordinates(from, place.geometry.coordinates)) }
      : place;

/**
 * Marks the first place of each group. An order that places don't have leaves them as they are. As long as nobody knows what
 * is near, the names decide.
 */
export const sortPlaces = (
  places: SortedPlace[],
  sorting: SortingSetting,
  location: Position | null,
): SortedPlace[] => {
  switch (sorting.type) {
    case 'DISTANCE':
      return location
        ? sortArrayByDistance(places.map(withDistance(location)), sorting)
        : sortAlphabeticallyByKey(places, sorting, 'title');
    case 'ALPHABETICALLY':
      return sortAlphabeticallyByKey(places, sorting, 'title');
    case 'CATEGORY':
      return sortByCategory(places, sorting);
    case 'TIME':
      return sortByDate(places, sorting);
    case 'GAZETTEER':
      return sortByGazetteer(places, sorting);
    default:
      return places;
  }
};
