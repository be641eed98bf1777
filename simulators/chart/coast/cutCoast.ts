import { clipPolygon, type Polygon, type Ring } from '../geometry/rings';
import { tileBox, toWorld } from '../geometry/world';
import { CELL_MARGIN, CELL_ZOOM, type CellKey } from './coastFile';

/** Lakes with fewer corners are splinters that the data's makers left behind. */
const FEWEST_LAKE_CORNERS = 8;

export const readLand = (coordinates: GeoJSON.Position[][][]): Polygon[] =>
  coordinates.map(([outline = [], ...lakes]) =>
    [outline, ...lakes.filter((lake) => lake.length > FEWEST_LAKE_CORNERS)].map(
      (ring): Ring =>
        ring.slice(0, -1).map(([longitude = 0, latitude = 0]) => toWorld([longitude, latitude])),
    ),
  );

/** Cuts the land into cells, quarter by quarter, and hands over each as it is done, empty seas too. */
export const cutCoast = (
  land: Polygon[],
  take: (key: CellKey, land: Polygon[]) => void,
  zoom = 0,
  x = 0,
  y = 0,
) => {
  if (zoom === CELL_ZOOM) {
    take(`${x}/${y}`, land);
    return;
  }
  for (const [right, down] of [
    [0, 0],
    [1, 0],
    [0, 1],
    [1, 1],
  ] as const) {
    const box = tileBox(zoom + 1, 2 * x + right, 2 * y + down, CELL_MARGIN);
    const part = land.map((polygon) => clipPolygon(polygon, box)).filter((polygon) => polygon.length > 0);
    cutCoast(part, take, zoom + 1, 2 * x + right, 2 * y + down);
  }
};
