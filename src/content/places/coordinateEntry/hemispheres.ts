/*
 * Pairs each compass direction with the one across from it, for lookup by direction.
 */
import { DIRECTIONS, type Direction } from '@/measures/coordinates';

export const OPPOSITE: Record<Direction, Direction> = {
  [DIRECTIONS.NORTH]: DIRECTIONS.SOUTH,
  [DIRECTIONS.SOUTH]: DIRECTIONS.NORTH,
  [DIRECTIONS.EAST]: DIRECTIONS.WEST,
  [DIRECTIONS.WEST]: DIRECTIONS.EAST,
};
