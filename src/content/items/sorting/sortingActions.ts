import { createAction } from '@reduxjs/toolkit';
import { SORTING_ENTITIES, type SortingEntity, type SortingSetting } from './sortingTypes';

const apply = createAction('SORTING/APPLY', (entity: SortingEntity, sorting: SortingSetting) => ({
  payload: { entity, sorting },
}));

export { apply as applySorting };
export const applyPlaceSorting = (sorting: SortingSetting) => apply(SORTING_ENTITIES.PLACES, sorting);
export const applyRoutesSorting = (sorting: SortingSetting) => apply(SORTING_ENTITIES.ROUTES, sorting);
export const applyTracksSorting = (sorting: SortingSetting) => apply(SORTING_ENTITIES.TRACKS, sorting);

/** What is chosen while nothing has been confirmed yet. */
export const setSelectedSorting = createAction('SORTING/SET_SELECTED', (sorting: SortingSetting | null) => ({
  payload: { sorting },
}));

/** Back to the order in which lists are sorted at first. */
export const resetSorting = createAction('SORTING/RESET');
