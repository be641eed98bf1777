import { depthAt } from '../../chart/depth/depths';
import { chance } from '../../chart/geometry/chance';
import { type Box, type LngLat, tileBox, toLngLat, type WorldPoint } from '../../chart/geometry/world';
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
/** Points to each side of a tile: 150 m apart there. */
const STEPS = 128;
const MOST = 6;

const FIRST = ['Gull', 'Seal', 'Pine', 'Sand', 'Heron', 'Crab', 'Still', 'Birch', 'Mussel', 'Otter', 'Long'];
const SECOND = ['Cove', 'Bay', 'Sound', 'Pool', 'Haven', 'Creek', 'Holm'];

const pick = (list: readonly string[], share: number) => list[Math.floor(share * list.length)] ?? '';

/** Where the water is as deep as an anchor likes it. */
const anchoragesIn = async (chart: SeaChart, column: number, row: number): Promise<Anchorage[]> => {
  const depths = await chart.depthsAt(TILE_ZOOM, column, row);
  const { minX, minY, maxX } = tileBox(TILE_ZOOM, column, row);
  const tile = column * 2 ** TILE_ZOOM + row;
  const step = (maxX - minX) / STEPS;
  const pointOf = (index: number): WorldPoint => [
    minX + ((index % STEPS) + 0.5) * step,
    minY + (Math.floor(index / STEPS) + 0.5) * step,
  ];
  const depthOf = (index: number) => depthAt(depths, ...pointOf(index));
  const byChance = (one: number, other: number) => chance(tile, one, 42) - chance(tile, other, 42);
  return Array.from({ length: STEPS ** 2 }, (_, index) => index)
    .filter((index) => depthOf(index) > 3 && depthOf(index) < 8)
    .sort(byChance)
    .slice(0, MOST)
    .map((index) => ({
      number: tile * STEPS ** 2 + index,
      name: `${pick(FIRST, chance(tile, index, 40))} ${pick(SECOND, chance(tile, index, 41))}`,
      position: toLngLat(pointOf(index)),
      depth: depthOf(index),
    }));
};

export const anchoragesUnder = async (chart: SeaChart, box: Box): Promise<Anchorage[]> => {
  const tiles = tilesUnder(box, TILE_ZOOM).map(([column, row]) => anchoragesIn(chart, column, row));
  return (await Promise.all(tiles)).flat();
};

export const anchorageOf = async (chart: SeaChart, number: number): Promise<Anchorage | undefined> => {
  const tile = Math.floor(number / STEPS ** 2);
  const column = Math.floor(tile / 2 ** TILE_ZOOM);
  const isOnChart = Number.isSafeInteger(number) && column > 0 && column < 2 ** TILE_ZOOM;
  const neighbours = isOnChart ? await anchoragesIn(chart, column, tile % 2 ** TILE_ZOOM) : [];
  return neighbours.find((anchorage) => anchorage.number === number);
};
