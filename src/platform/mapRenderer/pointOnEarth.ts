import { longitudeNear, type Position } from '@/measures/geodesy/position';

/** A map that was moved over the date line counts on beyond 180°, where nobody else knows a place. */
export const pointOnEarth = ([longitude, latitude]: Position) => ({
  type: 'Point' as const,
  coordinates: [longitudeNear(longitude, 0), latitude] satisfies Position,
});
