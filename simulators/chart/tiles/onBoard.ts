import type { Feature } from '@maplibre/vt-pbf';
import type { Region } from '../engine/engineState';
import { clipRing, type Ring } from '../geometry/rings';
import { type Box, toWorld } from '../geometry/world';
import { EXTENT, type TilePlace } from './tileGeometry';

/** The widest views come with the application: whoever has nothing else still finds the way on a globe. */
const ATLAS_UNTIL = 5;
/** Charts are downloaded in whole tiles of this zoom. */
const GRID = 2 ** 10;
/** Of a tile, with the rim that is drawn around it. */
const WHOLE: Box = { minX: -EXTENT, minY: -EXTENT, maxX: 2 * EXTENT, maxY: 2 * EXTENT };

const areaOf = ({ geometry }: Region): Box => {
  const points = [...geometry.matchAll(/(-?[\d.]+) (-?[\d.]+)/g)].map(([, x, y]) =>
    toWorld([Number(x), Number(y)]),
  );
  const along = (axis: 0 | 1) => points.map((point) => point[axis] * GRID);
  return {
    minX: Math.floor(Math.min(...along(0))) / GRID,
    minY: Math.floor(Math.min(...along(1))) / GRID,
    maxX: (Math.floor(Math.max(...along(0))) + 1) / GRID,
    maxY: (Math.floor(Math.max(...along(1))) + 1) / GRID,
  };
};

/** The parts of a tile that are drawn without the map server, in its own units. */
export const partsOnBoard = (regions: readonly Region[], { z, x, y }: TilePlace): Box[] => {
  if (z <= ATLAS_UNTIL) {
    return [WHOLE];
  }
  const inTile = (value: number, from: number) => Math.round((value * 2 ** z - from) * EXTENT);
  const parts = regions
    .filter(({ isDownloaded }) => isDownloaded)
    .map(areaOf)
    // An area over the date line is told with a west below -180, and its tiles are those at the other end.
    .flatMap((area) => [area, { ...area, minX: area.minX + 1, maxX: area.maxX + 1 }])
    .map(({ minX, minY, maxX, maxY }) => ({
      minX: inTile(minX, x),
      minY: inTile(minY, y),
      maxX: inTile(maxX, x),
      maxY: inTile(maxY, y),
    }))
    .filter(({ minX, minY, maxX, maxY }) => minX < EXTENT && maxX > 0 && minY < EXTENT && maxY > 0);
  const hasAll = parts.some(
    ({ minX, minY, maxX, maxY }) => minX <= 0 && minY <= 0 && maxX >= EXTENT && maxY >= EXTENT,
  );
  return hasAll ? [WHOLE] : parts;
};

export const isWhole = ([first]: readonly Box[]) => first === WHOLE;

const holds =
  ({ minX, minY, maxX, maxY }: Box) =>
  ([x, y]: [number, number]) =>
    x >= minX && x <= maxX && y >= minY && y <= maxY;

/** Pieces of a line, each from its first point within the part to its last one. */
const linesIn = (line: Ring, part: Box): Ring[] => {
  const pieces: Ring[] = [[]];
  for (const point of line) {
    if (holds(part)(point)) pieces.at(-1)?.push(point);
    else pieces.push([]);
  }
  return pieces.filter(({ length }) => length > 1);
};

const whole = (ring: Ring): Ring => ring.map(([x, y]) => [Math.round(x), Math.round(y)]);

const cut = (feature: Feature, part: Box): Feature[] => {
  if (feature.type === 1) {
    const geometry = feature.geometry.filter(holds(part));
    return geometry.length > 0 ? [{ ...feature, geometry }] : [];
  }
  const geometry =
    feature.type === 2
      ? feature.geometry.flatMap((line) => linesIn(line, part))
      : feature.geometry.map((ring) => whole(clipRing(ring, part))).filter(({ length }) => length > 2);
  return geometry.length > 0 ? [{ ...feature, geometry }] : [];
};

/** Leaves of a tile's features what lies in the given parts. */
export const keepParts = (features: Feature[], parts: readonly Box[]): Feature[] =>
  parts.flatMap((part) => features.flatMap((feature) => cut(feature, part)));
