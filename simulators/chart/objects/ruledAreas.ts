import { type Depths, depthAt } from '../depth/depths';
import { chance } from '../geometry/chance';
import type { Ring } from '../geometry/rings';
import { type Box, metresAcross } from '../geometry/world';
import { PROTECTED_ZONES } from '../settings/protectedAreas';
import type { ChartObject } from './chartObject';
import type { Towns } from './towns';

/** Water with a rule of its own, or one that is good for something. */
export interface RuledArea {
  id: number;
  kind: 'ACHARE' | 'RESARE';
  outline: Ring;
  name?: string | undefined;
  /** What is forbidden there: the area's key and the zone's, with a slash between them. */
  zone?: string;
}

/** In some of the squares of this zoom lies one: they are 5 km wide at 60° north. */
const AREA_ZOOM = 12;
const CORNERS = 9;

const outlineOf = (x: number, y: number, radius: number, id: number): Ring =>
  Array.from({ length: CORNERS }, (_, corner) => {
    const angle = (2 * Math.PI * corner) / CORNERS;
    const reach = radius * (0.65 + 0.35 * chance(id, corner, 51));
    return [x + reach * Math.cos(angle), y + reach * Math.sin(angle)];
  });

/** Those whose middle lies in the box, which is one square. */
export const ruledAreasIn = ({ minX, minY, maxX, maxY }: Box, depths: Depths, towns: Towns): RuledArea[] => {
  const column = Math.round(minX * 2 ** AREA_ZOOM);
  const row = Math.round(minY * 2 ** AREA_ZOOM);
  const kind = chance(column, row, 52);
  const x = minX + (0.3 + 0.4 * chance(column, row, 53)) * (maxX - minX);
  const y = minY + (0.3 + 0.4 * chance(column, row, 54)) * (maxY - minY);
  const depth = depthAt(depths, x, y);
  const id = column * 2 ** AREA_ZOOM + row;
  const radius = (250 + 500 * chance(column, row, 55)) / metresAcross(y);
  if (depth > 4 && depth < 22 && kind < 0.6) {
    return [{ id, kind: 'ACHARE', outline: outlineOf(x, y, radius, id), name: towns.nearest(x, y)?.name }];
  }
  if (depth > 2 && kind > 0.78) {
    const zone = PROTECTED_ZONES[Math.floor(chance(column, row, 56) * PROTECTED_ZONES.length)];
    return [{ id, kind: 'RESARE', outline: outlineOf(x, y, 1.6 * radius, id), ...(zone ? { zone } : {}) }];
  }
  return [];
};

/** Yellow buoys at two corners of protected waters. */
export const buoysAround = (areas: readonly RuledArea[], depths: Depths): ChartObject[] =>
  areas
    .filter(({ kind }) => kind === 'RESARE')
    .flatMap(({ id, outline }) =>
      [0, 4].flatMap((corner): ChartObject[] => {
        const [x, y] = outline[corner] ?? [0, 0];
        return depthAt(depths, x, y) < 3
          ? []
          : [{ id: 8 * id + corner, kind: 'BOYSPP', symbol: 'buoy_special', fromZoom: 12, x, y }];
      }),
    );
