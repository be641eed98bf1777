/*
 * Shades a tile by its slopes. The depths become heights, lightAt measures at a grid point how
 * steeply the ground rises towards the south-east, and each pixel blends the four points around it
 * into white or black of varying opacity. The grid reaches past the tile by BEYOND cells on each
 * side, which gives the points at its edge neighbours to compare with.
 */
import type { Depths } from '../depth/depths';
import { hills } from '../geometry/chance';
import { metresAcross } from '../geometry/world';
import type { SeaChart } from '../seaChart';
import { BEYOND } from '../seaChart';
import type { TilePlace } from '../tiles/tileGeometry';
import { writePng } from './png';
import { PICTURE_SIZE } from './satellitePicture';

/** Under water the hills are drawn lower, so that figures stay readable. */
const SEA_BED = 0.55;

/** Metres above or below the water. Hills rise with the distance to the shore. */
const heights = ({ grid, metres }: Depths): Float32Array =>
  metres.map((depth, index) => {
    if (depth > 0) {
      return -depth * SEA_BED;
    }
    // The hills are taken at world coordinates, so their shape does not depend on which tile is
    // drawn.
    const x = grid.minX + (index % grid.columns) * grid.step;
    const y = grid.minY + Math.floor(index / grid.columns) * grid.step;
    // Here depth is zero or negative. The hills reach their full height at -60 and a quarter of it
    // at -15, so land meets the water without a step.
    const inland = Math.min(1, -depth / 60);
    const ridges =
      1 -
      Math.abs(hills(x, y, 11, 80)) +
      0.5 * (1 - Math.abs(hills(x, y, 13, 81))) +
      0.2 * hills(x, y, 15, 82);
    return inland * 190 * ridges;
  });

/** Light from the north-west on hills and sea bed: white where it falls, black in the shade. */
export const drawReliefPicture = async (chart: SeaChart, { z, x, y }: TilePlace) => {
  const depths = await chart.depthsAt(z, x, y);
  const { columns, step, minY } = depths.grid;
  const height = heights(depths);
  const metres = step * metresAcross(minY);
  // Wide views would be flat otherwise.
  const exaggeration = 1.6 + Math.max(0, 12 - z);
  const parts = columns - 1 - 2 * BEYOND;

  const lightAt = (column: number, row: number): number => {
    const at = row * columns + column;
    const risesEast = (height[at + 1] ?? 0) - (height[at - 1] ?? 0);
    const risesSouth = (height[at + columns] ?? 0) - (height[at - columns] ?? 0);
    // Each difference spans two grid steps, hence 2 * metres. The result stays between -1 and 1: a
    // slope of 0.75 gives 0.75 / 1.25 = 0.6, which is drawn with an opacity of 180.
    const slope = ((risesEast + risesSouth) * exaggeration) / (2 * metres);
    return slope / Math.sqrt(1 + slope * slope);
  };

  const pixels = new Uint8Array(4 * PICTURE_SIZE * PICTURE_SIZE);
  for (let row = 0; row < PICTURE_SIZE; row++) {
    for (let column = 0; column < PICTURE_SIZE; column++) {
      const placeX = ((column + 0.5) / PICTURE_SIZE) * parts + BEYOND;
      const placeY = ((row + 0.5) / PICTURE_SIZE) * parts + BEYOND;
      const [left, top] = [Math.floor(placeX), Math.floor(placeY)];
      const [right, down] = [placeX - left, placeY - top];
      const light =
        (lightAt(left, top) * (1 - right) + lightAt(left + 1, top) * right) * (1 - down) +
        (lightAt(left, top + 1) * (1 - right) + lightAt(left + 1, top + 1) * right) * down;
      const shade = light > 0 ? 255 : 0;
      pixels.set(
        [shade, shade, shade, Math.min(230, 300 * Math.abs(light))],
        4 * (row * PICTURE_SIZE + column),
      );
    }
  }
  return writePng(PICTURE_SIZE, pixels);
};
