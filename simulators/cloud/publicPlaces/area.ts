/*
 * Boxes, distances and tiles in world coordinates, where the whole map runs from 0 to 1 both ways.
 * Searches make a box from a point or two corners, then read the chart tile by tile with
 * tilesUnder.
 */
import { type Box, type LngLat, metresAcross, toWorld, type WorldPoint } from '../../chart/geometry/world';

export const boxAround = ([x, y]: WorldPoint, metres: number): Box => {
  // Metres become a share of the map's width at this latitude.
  const reach = metres / metresAcross(y);
  return { minX: x - reach, minY: y - reach, maxX: x + reach, maxY: y + reach };
};

export const boxBetween = (one: LngLat, other: LngLat): Box => {
  // The corners may come in any order; the smaller value of each axis becomes the minimum.
  const [[oneX, oneY], [otherX, otherY]] = [toWorld(one), toWorld(other)];
  return {
    minX: Math.min(oneX, otherX),
    minY: Math.min(oneY, otherY),
    maxX: Math.max(oneX, otherX),
    maxY: Math.max(oneY, otherY),
  };
};

export const isInside = ({ minX, minY, maxX, maxY }: Box, [x, y]: WorldPoint) =>
  x >= minX && x <= maxX && y >= minY && y <= maxY;

export const metresFrom =
  ([x, y]: WorldPoint) =>
  (position: LngLat) => {
    const [otherX, otherY] = toWorld(position);
    return Math.hypot(otherX - x, otherY - y) * metresAcross(y);
  };

/** A search of half the world looks no farther than this many tiles from its middle. */
const REACH = 2;

/** The tiles of a zoom that a box touches. */
export const tilesUnder = (
  { minX, minY, maxX, maxY }: Box,
  zoom: number,
): [column: number, row: number][] => {
  const count = 2 ** zoom;
  const span = (from: number, to: number) => {
    // At zoom 10, from 0.5 to 0.75 would be columns 512 to 768. The middle is 640, so only 638 to
    // 642 are left: at most five each way, 25 tiles in all.
    const middle = Math.floor(((from + to) / 2) * count);
    const first = Math.max(Math.floor(from * count), middle - REACH, 0);
    const last = Math.min(Math.floor(to * count), middle + REACH, count - 1);
    // A span that lies wholly off the map gives no tiles.
    return Array.from({ length: Math.max(0, last - first + 1) }, (_, index) => first + index);
  };
  const rows = span(minY, maxY);
  return span(minX, maxX).flatMap((column) => rows.map((row): [number, number] => [column, row]));
};
