import { CELL_ZOOM, type CellKey } from '../coast/coastFile';
import { chance } from '../geometry/chance';
import type { Polygon, Ring } from '../geometry/rings';
import { metresAcross, tileBox } from '../geometry/world';
import type { ChartObject, Light, Sector } from './chartObject';
import type { Towns } from './towns';

/** One light in each square of this zoom: 10 km apart at 60° north. */
const LIGHT_ZOOM = 11;
/** Corners of the coast that a headland takes, to each side of its point. */
const REACH = 12;
/** Metres that it has to stand out. */
const LEAST = 90;

const doubledArea = (ring: Ring) => {
  let sum = 0;
  let [fromX, fromY] = ring.at(-1) ?? [0, 0];
  for (const [x, y] of ring) {
    sum += fromX * y - x * fromY;
    [fromX, fromY] = [x, y];
  }
  return sum;
};

const COLOURS = ['W', 'WRG', 'WRG', 'WRG', 'R', 'G'];
/** Degrees to each side in which a light on a headland can be seen. */
const OPENING = 115;
const RHYTHMS = ['Fl', 'Fl(2)', 'Fl(3)', 'Oc', 'Oc(2)', 'Iso', 'LFl', 'Q'];

/** White over the fairway, with red and green to warn beside it. */
const sectorsOf = (id: number, colours: string, outwards: number): Sector[] => {
  const edges = [-OPENING, -15 - 40 * chance(id, 26), 10 + 40 * chance(id, 27), OPENING];
  const spread = colours === 'WRG' ? ['G', 'W', 'R'] : [colours];
  return spread.map((colour, index) => ({
    colour,
    from: outwards + (edges[index] ?? 0),
    to: outwards + (edges[colours === 'WRG' ? index + 1 : 3] ?? 0),
  }));
};

/** `outwards` is the bearing from the land to the open water; without one the light shows all around. */
export const lightOf = (id: number, isMajor: boolean, outwards?: number): Light => {
  const pick = <T>(list: readonly T[], purpose: number) =>
    list[Math.floor(chance(id, purpose) * list.length)];
  const colours = (isMajor ? 'W' : pick(COLOURS, 21)) ?? 'W';
  const seconds = 3 + Math.floor(chance(id, 22) * 9);
  return {
    character: `${pick(RHYTHMS, 20)} ${colours} ${seconds}s`,
    height: Math.round(isMajor ? 18 + 30 * chance(id, 23) : 5 + 12 * chance(id, 23)),
    range: Math.round(isMajor ? 14 + 8 * chance(id, 24) : 4 + 6 * chance(id, 24)),
    sectors: outwards === undefined ? [] : sectorsOf(id, colours, outwards),
  };
};

/** Lights stand where the land reaches farthest into the water. */
export const lightsOf = (land: Polygon[], key: CellKey, towns: Towns): ChartObject[] => {
  const [column = 0, row = 0] = key.split('/').map(Number);
  const box = tileBox(CELL_ZOOM, column, row);
  const scale = metresAcross((box.minY + box.maxY) / 2);
  const best = new Map<number, { x: number; y: number; metres: number; outwards: number }>();

  for (const polygon of land) {
    polygon.forEach((ring, index) => {
      // A hole in the land is a lake, which has no lights.
      const landSide = index === 0 ? Math.sign(doubledArea(ring)) : 0;
      ring.forEach(([x, y], at) => {
        const before = ring[(at + ring.length - REACH) % ring.length];
        const after = ring[(at + REACH) % ring.length];
        if (!before || !after || x < box.minX || x >= box.maxX || y < box.minY || y >= box.maxY) {
          return;
        }
        const turn = (x - before[0]) * (after[1] - y) - (y - before[1]) * (after[0] - x);
        const [east, south] = [x - (before[0] + after[0]) / 2, y - (before[1] + after[1]) / 2];
        const metres = Math.hypot(east, south) * scale;
        const square = Math.floor(x * 2 ** LIGHT_ZOOM) * 2 ** LIGHT_ZOOM + Math.floor(y * 2 ** LIGHT_ZOOM);
        if (turn * landSide > 0 && metres > (best.get(square)?.metres ?? LEAST)) {
          best.set(square, { x, y, metres, outwards: (Math.atan2(east, -south) * 180) / Math.PI });
        }
      });
    });
  }

  return [...best].map(([id, { x, y, outwards }]) => {
    const isMajor = chance(id, 25) < 0.2;
    const town = towns.nearest(x, y);
    return {
      id,
      kind: 'LIGHTS',
      symbol: 'light',
      fromZoom: isMajor ? 8 : 10,
      name: town?.name,
      light: lightOf(id, isMajor, outwards),
      x,
      y,
    };
  });
};
