import { depthAt } from '../depth/depths';
import { hills } from '../geometry/chance';
import { tileBox, toLngLat } from '../geometry/world';
import type { SeaChart } from '../seaChart';
import type { TilePlace } from '../tiles/tileGeometry';
import { landMask } from './landMask';
import { writePng } from './png';

export const PICTURE_SIZE = 256;

type Colour = readonly [red: number, green: number, blue: number];

const FOREST: Colour = [44, 64, 38];
const MEADOW: Colour = [104, 118, 68];
const FIELD: Colour = [156, 143, 96];
const ROCK: Colour = [142, 134, 118];
const DESERT: Colour = [201, 172, 122];
const ICE: Colour = [236, 240, 244];
const REEF: Colour = [70, 128, 128];
const SHELF: Colour = [28, 74, 98];
const ABYSS: Colour = [9, 30, 56];

const between = (from: Colour, to: Colour, share: number): Colour => {
  const part = Math.min(1, Math.max(0, share));
  return [
    from[0] + part * (to[0] - from[0]),
    from[1] + part * (to[1] - from[1]),
    from[2] + part * (to[2] - from[2]),
  ];
};

/** Patches of every size that can still be told apart in a view, the same ones from near and far. */
const patches = (x: number, y: number, z: number, purpose: number): number => {
  let sum = 0;
  let weight = 0.6;
  for (let size = 4; size <= Math.min(16, z + 6); size += 2) {
    sum += weight * hills(x, y, size, purpose + size);
    weight *= 0.88;
  }
  return sum;
};

/** Woods and the fields that were cleared in them, seen from above; deserts along the tropics and ice near the poles. */
const landColour = (x: number, y: number, z: number, latitude: number): Colour => {
  // From afar the edges of single fields run into each other.
  const cleared = (z < 10 ? 1.5 : 4) * (patches(x, y, z, 100) - 0.35);
  const field = between(MEADOW, FIELD, 0.5 + hills(x, y, Math.min(14, z + 4), 71));
  const dry = 1 - Math.abs(Math.abs(latitude) - 24) / 11 + 0.5 * hills(x, y, 5, 73);
  const cold = (Math.abs(latitude) - 72 + 5 * hills(x, y, 6, 74)) / 5;
  const ground = between(between(between(FOREST, field, cleared), DESERT, 1.5 * dry), ICE, cold);
  // Crowns of trees, or hills from farther up.
  return between(ground, ROCK, 0.12 + 0.12 * hills(x, y, z + 6, 72));
};

const seaColour = (depth: number, x: number, y: number, z: number): Colour => {
  const shelf = between(REEF, SHELF, Math.sqrt(Math.max(0, depth) / 18));
  const swell = 0.04 * hills(x, y, z + 6, 75);
  return between(between(shelf, ABYSS, (depth - 18) / 160), REEF, swell);
};

/** The land, and the water too unless only the land is asked for, as a satellite would see them. */
export const drawSatellitePicture = async (chart: SeaChart, tile: TilePlace, isLandOnly: boolean) => {
  const { z, x, y } = tile;
  const coast = await chart.coastAt(z, x, y);
  const depths = await chart.depthsAt(z, x, y);
  const outlines = coast.landIn(z, x, y).flatMap((land) => (land.type === 3 ? land.geometry : []));
  const isLand = landMask(outlines, PICTURE_SIZE);
  const box = tileBox(z, x, y);
  const step = (box.maxX - box.minX) / PICTURE_SIZE;
  const pixels = new Uint8Array(4 * PICTURE_SIZE * PICTURE_SIZE);
  for (let row = 0; row < PICTURE_SIZE; row++) {
    const worldY = box.minY + (row + 0.5) * step;
    const [, latitude] = toLngLat([0, worldY]);
    for (let column = 0; column < PICTURE_SIZE; column++) {
      const worldX = box.minX + (column + 0.5) * step;
      const index = row * PICTURE_SIZE + column;
      if (isLand[index] || !isLandOnly) {
        const colour = isLand[index]
          ? landColour(worldX, worldY, z, latitude)
          : seaColour(depthAt(depths, worldX, worldY), worldX, worldY, z);
        pixels.set(colour, 4 * index);
        pixels[4 * index + 3] = 255;
      }
    }
  }
  return writePng(PICTURE_SIZE, pixels);
};
