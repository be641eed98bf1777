import { type Depths, depthAt, writtenDepth } from '../depth/depths';
import { chance } from '../geometry/chance';
import type { Box } from '../geometry/world';
import type { ChartObject } from './chartObject';
import type { Towns } from './towns';

/** Places to look for in a square that is 5 km wide at 60° north. */
const CANDIDATES = 90;

/** Good places to lie, as boaters tell each other: close to the shore, in water that an anchor reaches. */
export const sharedMooringsIn = (box: Box, depths: Depths, towns: Towns): ChartObject[] => {
  const width = box.maxX - box.minX;
  const square = Math.round(box.minX / width) * 4096 + Math.round(box.minY / width);
  return Array.from({ length: CANDIDATES }, (_, number): ChartObject => {
    const x = box.minX + chance(square, number, 90) * width;
    const y = box.minY + chance(square, number, 91) * width;
    const town = towns.nearest(x, y)?.name;
    return {
      id: square * CANDIDATES + number,
      kind: 'MORFAC',
      symbol: 'mooring',
      fromZoom: 11,
      name: town && `${town} ${number}`,
      depth: writtenDepth(depthAt(depths, x, y)),
      x,
      y,
    };
  }).filter(({ depth = 0 }) => depth > 1.5 && depth < 6);
};
