import type { Feature } from '@maplibre/vt-pbf';
import type { WorldPoint } from '../geometry/world';

export interface TilePlace {
  z: number;
  x: number;
  y: number;
}

/** The closest tiles; the renderer enlarges them beyond that. */
export const CLOSEST_TILES = 13;

/** A tile's width in its own units. */
export const EXTENT = 4096;

type Tags = Record<string, string | number | boolean | undefined>;

export const toTile =
  ({ z, x, y }: TilePlace) =>
  ([worldX, worldY]: Readonly<WorldPoint>): [number, number] => [
    Math.round((worldX * 2 ** z - x) * EXTENT),
    Math.round((worldY * 2 ** z - y) * EXTENT),
  ];

const known = (tags: Tags) =>
  Object.fromEntries(Object.entries(tags).filter(([, value]) => value !== undefined));

export const areaFeature = (geometry: [number, number][][], tags: Tags): Feature => ({
  type: 3,
  geometry,
  tags: known(tags),
});

/** Nothing when the point lies in another tile: each is drawn once. */
export const pointFeature = (
  tile: TilePlace,
  point: Readonly<WorldPoint>,
  tags: Tags,
  id?: number,
): Feature[] => {
  const [x, y] = toTile(tile)(point);
  const isInside = x >= 0 && x < EXTENT && y >= 0 && y < EXTENT;
  return isInside ? [{ type: 1, geometry: [[x, y]], tags: known(tags), id }] : [];
};
