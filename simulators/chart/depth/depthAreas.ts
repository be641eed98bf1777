import { contours } from 'd3-contour';
import { smoothRing } from '../geometry/rings';
import type { Depths } from './depths';
import { gridToTile } from './grid';

export interface DepthArea {
  /** Metres of water in it at least. */
  from: number;
  /** In tile units: an outline and the holes in it. */
  polygons: [number, number][][][];
}

/** How far under the edge of the land the shallowest area goes, so that no gap is left along the shore. */
const UNDER_LAND = -0.4;

/**
 * The areas that are at least as deep as each of the given depths: the deeper ones lie within the others and
 * are drawn over them. `beyond` is the number of points that the grid has on each side of the tile. The lines of a close
 * view are smooth.
 */
export const depthAreas = (
  { grid, metres }: Depths,
  depths: readonly number[],
  beyond: number,
  extent: number,
  isClose: boolean,
): DepthArea[] => {
  const toTile = gridToTile(grid, beyond, extent);
  const limits = depths.map((depth) => (depth === 0 ? UNDER_LAND : depth));
  return contours()
    .size([grid.columns, grid.rows])
    .thresholds(limits)(Array.from(metres))
    .map(({ coordinates }, index) => ({
      from: depths[index] ?? 0,
      polygons: coordinates.map((rings) =>
        rings.map((ring) => {
          const line = ring.map(([x = 0, y = 0]): [number, number] => [x, y]);
          return (isClose ? smoothRing(line) : line).map(toTile);
        }),
      ),
    }))
    .filter(({ polygons }) => polygons.length > 0);
};
