import { CELL_ZOOM, type CellKey } from '../coast/coastFile';
import { chance } from '../geometry/chance';
import type { Polygon, Ring } from '../geometry/rings';
import { metresAcross, tileBox } from '../geometry/world';
import type { ChartObject, Light } from './chartObject';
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

const COLOURS = ['W', 'W', 'WRG', 'WRG', 'R', 'G'];
const RHYTHMS = ['Fl', 'Fl(2)', 'Fl(3)', 'Oc', 'Oc(2)', 'Iso', 'LFl', 'Q'];

export const lightOf = (id: number, isMajor: boolean): Light => {
  const pick = <T>(list: readonly T[], purpose: number) =>
    list[Math.floor(chance(id, purpose) * list.length)];
  const seconds = 3 + Math.floor(chance(id, 22) * 9);
  return {
    character: `${pick(RHYTHMS, 20)} ${isMajor ? 'W' : pick(COLOURS, 21)} ${seconds}s`,
    height: Math.round(isMajor ? 18 + 30 * chance(id, 23) : 5 + 12 * chance(id, 23)),
    range: Math.round(isMajor ? 14 + 8 * chance(id, 24) : 4 + 6 * chance(id, 24)),
  };
};

/** Lights stand where the land reaches farthest into the water. */
export const lightsOf = (land: Polygon[], key: CellKey, towns: Towns): ChartObject[] => {
  const [column = 0, row = 0] = key.split('/').map(Number);
  const box = tileBox(CELL_ZOOM, column, row);
  const scale = metresAcross((box.minY + box.maxY) / 2);
  const best = new Map<number, { x: number; y: number; metres: number }>();

  for (const polygon of land) {
    polygon.forEach((ring, index) => {
      // A hole in the land is a lake, which has no lights.
      const outwards = index === 0 ? Math.sign(doubledArea(ring)) : 0;
      ring.forEach(([x, y], at) => {
        const before = ring[(at + ring.length - REACH) % ring.length];
        const after = ring[(at + REACH) % ring.length];
        if (!before || !after || x < box.minX || x >= box.maxX || y < box.minY || y >= box.maxY) {
          return;
        }
        const turn = (x - before[0]) * (after[1] - y) - (y - before[1]) * (after[0] - x);
        const metres = Math.hypot((before[0] + after[0]) / 2 - x, (before[1] + after[1]) / 2 - y) * scale;
        const square = Math.floor(x * 2 ** LIGHT_ZOOM) * 2 ** LIGHT_ZOOM + Math.floor(y * 2 ** LIGHT_ZOOM);
        if (turn * outwards > 0 && metres > (best.get(square)?.metres ?? LEAST)) {
          best.set(square, { x, y, metres });
        }
      });
    });
  }

  return [...best].map(([id, { x, y }]) => {
    const isMajor = chance(id, 25) < 0.2;
    const town = towns.nearest(x, y);
    return {
      id,
      kind: 'LIGHTS',
      symbol: 'light',
      fromZoom: isMajor ? 8 : 10,
      name: town?.name,
      light: lightOf(id, isMajor),
      x,
      y,
    };
  });
};
