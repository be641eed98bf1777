import { createSelector } from '@reduxjs/toolkit';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import type { Coordinates } from '@/measures/geodesy';
import { isRecord } from '@/platform/isRecord';
import { findStored } from '../items/itemLists';
import { DEFAULT_AVERAGE_SPEED, type Route } from './route';

/** The record of a selected route. Somebody else's, which isn't among the user's routes yet, is all that there is of it. */
export const routeOf = ({ geometry, ...item }: SelectedItem, routes: readonly Route[]): Route | undefined =>
  findStored(routes, item) ?? (geometry?.type === 'LineString' ? { ...item, geometry } : undefined);

interface PlannedPassage {
  coordinates: readonly Coordinates[];
  /** Knots. */
  speed: number;
  /** Milliseconds since 1970. Most routes are saved without a departure; one that is over says nothing of the next. */
  departureTime?: number;
}

/** How the selected route is to be sailed, whoever it belongs to; nothing while something else is selected. */
export const getSelectedPassage = createSelector(getSelectedItem, (item): PlannedPassage | undefined => {
  if (item?.geometry?.type !== 'LineString') {
    return undefined;
  }
  const speed = 'point_names' in item && isRecord(item.point_names) ? Number(item.point_names.avgSpeed) : 0;
  const time = 'departure_time' in item ? Date.parse(String(item.departure_time)) : Number.NaN;
  return {
    coordinates: item.geometry.coordinates,
    speed: speed || DEFAULT_AVERAGE_SPEED,
    ...(time > Date.now() && { departureTime: time }),
  };
});
