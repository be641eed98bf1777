import type { Position, SelectedItem } from '@/chart/selection/selectedItem';
import { isNumeric } from '@/measures/validators';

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
