import { type Bounds, boundsOf } from '@/chart/camera/viewport';
import { type Coordinates, getRhumbDestination, longitudeNear, toRadians } from '@/measures/geodesy';
import { project, unproject } from '@/measures/geodesy/mercator';
import { OFFLINE_CHARTS } from './offlinePack';

// What an area covers: in tiles of the chart, and of other areas.

type Tile = [column: number, row: number];

/** Of a grid with as many columns as rows. West of the date line columns are below 0. */
const tileAt = ([longitude = 0, latitude = 0]: Coordinates, count: number): Tile => {
  const [x, y] = project(longitude, latitude);
  return [Math.floor(x * count), Math.min(Math.floor(y * count), count - 1)];
};

/** Every tile that a rectangle touches, column by column. */
export const tilesOf = ([first, second]: Bounds, zoom: number): Tile[] => {
  const count = 2 ** zoom;
  const [a, b] = [tileAt(first, count), tileAt(second, count)];
  const tiles: Tile[] = [];
  for (let column = Math.min(a[0], b[0]); column <= Math.max(a[0], b[0]); column++) {
    for (let row = Math.min(a[1], b[1]); row <= Math.max(a[1], b[1]); row++) {
      // East of the date line the chart goes on with the first column.
      tiles.push([(column + count) % count, row]);
    }
  }
  return tiles;
};

/** How many tiles the areas cover together. */
export const mergeAndCountTiles = (areas: readonly Bounds[]): number => {
  const tiles = areas.flatMap((bounds) => tilesOf(bounds, OFFLINE_CHARTS.MAX_DOWNLOAD_ZOOM_LEVEL));
  return new Set(tiles.map(([column, row]) => `${column}/${row}`)).size;
};

/** Widened to whole tiles. */
export const getDownloadedArea = ([southWest, northEast]: Bounds): Bounds => {
  const count = 2 ** OFFLINE_CHARTS.MAX_DOWNLOAD_ZOOM_LEVEL;
  const [left, lower] = tileAt(southWest, count);
  const [right, upper] = tileAt(northEast, count);
  return [unproject(left / count, (lower + 1) / count), unproject((right + 1) / count, upper / count)];
};

const PAIR = /(-?\d[\d.]*(?:e-?\d+)?)\s+(-?\d[\d.]*(?:e-?\d+)?)/gi;

/** Around a polygon in well-known text. The geometry of the engine's earlier maps has another form, and none. */
export const wktToBounds = (text: string): Bounds | undefined => {
  const positions = [...text.matchAll(PAIR)].map(([, x, y]) => [Number(x), Number(y)]);
  return positions.length > 0 ? boundsOf(positions) : undefined;
};

/** Convex, with its corners in order. */
type Shape = readonly Coordinates[];

/** What of a shape lies on one side of a meridian (axis 0) or a parallel (axis 1). */
const cut = (shape: Shape, axis: 0 | 1, at: number, side: 1 | -1): Shape => {
  const depth = (corner: Coordinates) => side * ((corner[axis] ?? 0) - at);
  return shape.flatMap((corner, index) => {
    const next = shape[(index + 1) % shape.length] ?? corner;
    const [here, there] = [depth(corner), depth(next)];
    const kept = here >= 0 ? [corner] : [];
    if (here * there >= 0) return kept;
    const share = here / (here - there);
    return [...kept, corner.map((value, place) => value + share * ((next[place] ?? 0) - value))];
  });
};

/** Square degrees: a tenth of a metre each way. Less comes from rounding. */
const NOTHING = 1e-12;

const hasExtent = (shape: Shape) => {
  const doubled = shape.reduce((sum, [x = 0, y = 0], index) => {
    const [nextX = 0, nextY = 0] = shape[(index + 1) % shape.length] ?? [];
    return sum + x * nextY - nextX * y;
  }, 0);
  return Math.abs(doubled) > NOTHING;
};

/** The convex pieces of a shape around a rectangle. */
const outside = (shape: Shape, [[west, south], [east, north]]: Bounds): Shape[] => {
  const between = cut(cut(shape, 0, west, 1), 0, east, -1);
  return [
    cut(shape, 0, west, -1),
    cut(shape, 0, east, 1),
    cut(between, 1, south, -1),
    cut(between, 1, north, 1),
  ].filter(hasExtent);
};

const isInside = (shape: Shape, areas: readonly Bounds[]) =>
  areas.reduce((left, area) => left.flatMap((piece) => outside(piece, area)), [shape]).length === 0;

/** Near the date line an area may be told in the longitudes of either side. */
const onBothSides = (areas: readonly Bounds[]): Bounds[] =>
  areas.map(boundsOf).flatMap(([[west, south], [east, north]]) =>
    [-360, 0, 360].map(
      (turn): Bounds => [
        [west + turn, south],
        [east + turn, north],
      ],
    ),
  );

/** Whether the areas cover the new one together. What sticks out of them by any amount is worth a download. */
export const overlaps = (areas: readonly Bounds[], bounds: Bounds): boolean => {
  const [[west, south], [east, north]] = boundsOf(bounds);
  const corners = [
    [west, south],
    [east, south],
    [east, north],
    [west, north],
  ];
  return isInside(corners, onBothSides(areas));
};

/** Kilometres that a line needs around itself. */
const MARGIN = 0.5;
const DIRECTIONS = Array.from({ length: 16 }, (_, index) => toRadians(index * 22.5));

/** Everything that is closer to a leg than the margin. */
const surroundings = (from: Coordinates, to: Coordinates): Shape => {
  const [longitude = 0] = from;
  const ends = [from, [longitudeNear(to[0] ?? 0, longitude), to[1] ?? 0]];
  const [, latitude = 0] = getRhumbDestination(from, MARGIN, 0);
  const height = latitude - (from[1] ?? 0);
  const width = height / Math.cos(toRadians(Math.max(...ends.map(([, y = 0]) => Math.abs(y)))));
  return DIRECTIONS.map((direction) => {
    const [east, north] = [Math.cos(direction), Math.sin(direction)];
    const reach = ([x = 0, y = 0]: Coordinates) => (x * east) / width + (y * north) / height;
    const [a = from, b = from] = ends;
    const [x = 0, y = 0] = reach(a) > reach(b) ? a : b;
    return [x + width * east, y + height * north];
  });
};

/** Whether a line lies within the areas, with some water around it. */
export const isLineInside = (line: readonly Coordinates[], areas: readonly Bounds[]): boolean => {
  const covered = onBothSides(areas);
  return (
    line.length > 0 &&
    line.every((from, index) => isInside(surroundings(from, line[index + 1] ?? from), covered))
  );
};
