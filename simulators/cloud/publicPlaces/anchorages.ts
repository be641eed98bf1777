import { depthAt } from '../../chart/depth/depths';
import { chance } from '../../chart/geometry/chance';
import { type Box, type LngLat, tileBox, toLngLat } from '../../chart/geometry/world';
import type { SeaChart } from '../../chart/seaChart';
import { tilesUnder } from './area';

export interface Anchorage {
  /** Tells the tile in which it lies, and which point of it. */
  number: number;
  name: string;
  position: LngLat;
  /** Metres. */
  depth: number;
}

/** 20 km wide at 60° north. */
const TILE_ZOOM = 10;
const TILES = 2 ** TILE_ZOOM;
/** Points to each side of a tile: 150 m apart there. */
const STEPS = 128;
const POINTS = STEPS ** 2;
/** In one tile. */
const MOST = 6;

const FIRST = ['Gull', 'Seal', 'Pine', 'Sand', 'Heron', 'Crab', 'Still', 'Birch', 'Mussel', 'Otter', 'Long'];
const SECOND = ['Cove', 'Bay', 'Sound', 'Pool', 'Haven', 'Creek', 'Holm'];

const pick = (list: readonly string[], share: number) => list[Math.floor(share * list.length)] ?? '';

/** What each point of a tile would be, if one anchored there. */
const pointsOf = async (chart: SeaChart, column: number, row: number) => {
  const depths = await chart.depthsAt(TILE_ZOOM, column, row);
  const { minX, minY, maxX } = tileBox(TILE_ZOOM, column, row);
  const step = (maxX - minX) / STEPS;
  const tile = column * TILES + row;

  return (index: number): Anchorage => {
    const x = minX + ((index % STEPS) + 0.5) * step;
    const y = minY + (Math.floor(index / STEPS) + 0.5) * step;
    return {
      number: tile * POINTS + index,
      name: `${pick(FIRST, chance(tile, index, 40))} ${pick(SECOND, chance(tile, index, 41))}`,
      position: toLngLat([x, y]),
      depth: depthAt(depths, x, y),
    };
  };
};

/** Where the water is as deep as an anchor likes it. */
const anchoragesIn = async (chart: SeaChart, column: number, row: number): Promise<Anchorage[]> => {
  const pointAt = await pointsOf(chart, column, row);
  const rank = ({ number }: Anchorage) => chance(Math.floor(number / POINTS), number % POINTS, 42);
  return Array.from({ length: POINTS }, (_, index) => pointAt(index))
    .filter(({ depth }) => depth > 3 && depth < 8)
    .sort((one, other) => rank(one) - rank(other))
    .slice(0, MOST);
};

export const anchoragesUnder = async (chart: SeaChart, box: Box): Promise<Anchorage[]> => {
  const tiles = tilesUnder(box, TILE_ZOOM).map(([column, row]) => anchoragesIn(chart, column, row));
  return (await Promise.all(tiles)).flat();
};

/** Stays what it is when a finer coast has come and searches find others. */
export const anchorageOf = async (chart: SeaChart, number: number): Promise<Anchorage | undefined> => {
  const tile = Math.floor(number / POINTS);
  const column = Math.floor(tile / TILES);
  if (!Number.isSafeInteger(number) || column < 1 || column >= TILES) {
    return undefined;
  }
  const anchorage = (await pointsOf(chart, column, tile % TILES))(number % POINTS);
  return anchorage.depth > 0 ? anchorage : undefined;
};
