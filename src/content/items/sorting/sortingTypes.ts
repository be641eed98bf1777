import type { ListSorting } from '@/measures/readable';

export const SORTING_ENTITIES = { PLACES: 'places', ROUTES: 'routes', TRACKS: 'tracks' } as const;
export type SortingEntity = (typeof SORTING_ENTITIES)[keyof typeof SORTING_ENTITIES];

const LINES = {
  ALPHABETICALLY: 'ALPHABETICALLY',
  TIME: 'TIME',
  LENGTH: 'LENGTH',
  DISTANCE: 'DISTANCE',
} as const;

/** How each list can be sorted, in the order in which it is offered. */
export const SORTING_TYPES = {
  PLACES: {
    ALPHABETICALLY: 'ALPHABETICALLY',
    DISTANCE: 'DISTANCE',
    CATEGORY: 'CATEGORY',
    TIME: 'TIME',
    GAZETTEER: 'GAZETTEER',
  },
  ROUTES: LINES,
  TRACKS: LINES,
} as const;

export interface SortingSetting extends ListSorting {
  /** Shows the sorted list back to front. */
  isReverse: boolean;
}
