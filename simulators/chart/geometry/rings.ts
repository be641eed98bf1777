import type { Box, WorldPoint } from './world';

/** The corners of an area, in order, the first one not repeated at the end. */
export type Ring = WorldPoint[];
/** The outline, then the holes in it. */
export type Polygon = Ring[];

export const boxOf = (points: readonly WorldPoint[]): Box => {
  const box = { minX: Infinity, minY: Infinity, maxX: -Infinity, maxY: -Infinity };
  for (const [x, y] of points) {
    if (x < box.minX) box.minX = x;
    if (x > box.maxX) box.maxX = x;
    if (y < box.minY) box.minY = y;
    if (y > box.maxY) box.maxY = y;
  }
  return box;
};

/** What lies on one side of a line along an axis: `limit` is the smallest coordinate kept, or the largest. */
const clipSide = (ring: Ring, axis: 0 | 1, limit: number, keepsLarger: boolean): Ring => {
  const isInside = (point: WorldPoint) => (keepsLarger ? point[axis] >= limit : point[axis] <= limit);
  const clipped: Ring = [];
  let previous = ring.at(-1);
  for (const point of ring) {
    if (previous && isInside(previous) !== isInside(point)) {
      const part = (limit - previous[axis]) / (point[axis] - previous[axis]);
      const other = axis === 0 ? 1 : 0;
      const crossing = previous[other] + part * (point[other] - previous[other]);
      clipped.push(axis === 0 ? [limit, crossing] : [crossing, limit]);
    }
    if (isInside(point)) {
      clipped.push(point);
    }
    previous = point;
  }
  return clipped;
};

export const clipRing = (ring: Ring, box: Box): Ring => {
  const has = boxOf(ring);
  if (has.minX > box.maxX || has.maxX < box.minX || has.minY > box.maxY || has.maxY < box.minY) {
    return [];
  }
  let kept = ring;
  if (has.minX < box.minX) kept = clipSide(kept, 0, box.minX, true);
  if (has.maxX > box.maxX) kept = clipSide(kept, 0, box.maxX, false);
  if (has.minY < box.minY) kept = clipSide(kept, 1, box.minY, true);
  if (has.maxY > box.maxY) kept = clipSide(kept, 1, box.maxY, false);
  return kept;
};

export const clipPolygon = (polygon: Polygon, box: Box): Polygon => {
  const [outline = [], ...holes] = polygon;
  const clipped = clipRing(outline, box);
  return clipped.length < 3
    ? []
    : [clipped, ...holes.map((hole) => clipRing(hole, box)).filter((hole) => hole.length > 2)];
};

/** Cuts off each corner a quarter of the way to the next ones, or by `widest` where they are far. */
export const roundCorners = (ring: Ring, widest = Infinity): Ring =>
  ring.flatMap(([x, y], index): Ring => {
    const [nextX, nextY] = ring[(index + 1) % ring.length] ?? [x, y];
    const part = Math.min(0.25, widest / (Math.hypot(nextX - x, nextY - y) || 1));
    const cutX = part * (nextX - x);
    const cutY = part * (nextY - y);
    return [
      [x + cutX, y + cutY],
      [nextX - cutX, nextY - cutY],
    ];
  });

/** Softens the corners of a ring that ends where it begins. */
export const smoothRing = (ring: Ring): Ring => {
  const open = ring.slice(0, -1);
  const softer = open.length < 6 ? open : roundCorners(roundCorners(open));
  return [...softer, softer[0] ?? [0, 0]];
};
