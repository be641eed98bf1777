import { project, TILE_SIZE, unproject } from '@/measures/geodesy/mercator';
import { type Position, toRadians } from '@/measures/geodesy/position';
import type { Edges } from './mapRenderer';

interface View {
  /** The box around all that the view shows. */
  bounds: readonly [west: number, south: number, east: number, north: number];
  zoom: number;
  /** Degrees clockwise from north. */
  bearing: number;
}

/** What lies in the middle of the part of a map that nothing covers. */
export const freeMiddleOf = (
  { bounds: [west, south, east, north], zoom, bearing }: View,
  [top, right, bottom, left]: Edges,
): Position => {
  const [leftmost, lowest] = project(west, south);
  // Over the date line, phones may count on beyond 180° or begin anew.
  const [rightmost, highest] = project(east < west ? east + 360 : east, north);
  const scale = TILE_SIZE * 2 ** zoom;
  const [aside, down] = [(left - right) / 2 / scale, (top - bottom) / 2 / scale];
  const [sine, cosine] = [Math.sin(toRadians(bearing)), Math.cos(toRadians(bearing))];
  return unproject(
    (leftmost + rightmost) / 2 + aside * cosine - down * sine,
    (lowest + highest) / 2 + aside * sine + down * cosine,
  );
};
