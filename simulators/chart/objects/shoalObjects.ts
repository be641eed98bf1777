/*
 * Turns the shoals of a box into rocks, marks, wrecks and obstructions. Shoals outside the box or
 * without room in the depths are dropped; the rest are sorted by the water over their top and by
 * draws of chance from their id. Ids are four times the shoal's, plus 0 for a rock, 1 for a mark
 * and 2 for a wreck or obstruction, so that a rock and its mark don't collide.
 */
import { type Depths, depthAt, hasRoom, writtenDepth } from '../depth/depths';
import { type Shoal, shoalsIn } from '../depth/shoals';
import { chance } from '../geometry/chance';
import { type Box, toLngLat } from '../geometry/world';
import type { ChartObject } from './chartObject';
import { lightOf } from './headlands';
import type { Towns } from './towns';

/** America, Japan, Korea and the Philippines have their red marks to starboard. */
const isRedToStarboard = (x: number, y: number) => {
  const [longitude, latitude] = toLngLat([x, y]);
  const isAmerica = longitude < -30;
  const isJapanOrKorea = longitude > 125 && longitude < 150 && latitude > 24 && latitude < 46;
  const isPhilippines = longitude > 116 && longitude < 127 && latitude > 5 && latitude < 21;
  return isAmerica || isJapanOrKorea || isPhilippines;
};

/**
 * A top of -0.3 dries, 0.2 is awash and 1.4 is under water.
 */
const rockOf = ({ id, x, y, top }: Shoal): ChartObject => ({
  id: 4 * id,
  kind: 'UWTROC',
  symbol: top < 0 ? 'rock_dries' : top < 0.5 ? 'rock_awash' : 'rock_under',
  fromZoom: 12,
  depth: writtenDepth(top),
  x,
  y,
});

/**
 * Steps to the right and down: world y grows southwards, so north is -1.
 */
const SIDES = [
  ['north', 0, -1],
  ['east', 1, 0],
  ['south', 0, 1],
  ['west', -1, 0],
] as const;

/** A small shoal near the fairway's edge has a lateral mark, a wide one a cardinal mark on its safe side. */
const markOf = (shoal: Shoal, depths: Depths, town: string | undefined): ChartObject => {
  const { id, x, y, radius } = shoal;
  const name = town && `${town} ${1 + (id % 40)}`;
  const common = { id: 4 * id + 1, fromZoom: chance(id, 34) < 0.4 ? 11 : 12, name };
  // The mark would stand one radius from the middle, but the depth is taken at two, beyond the
  // shoal. The deepest side sorts first; between equals the order of SIDES decides.
  const deepest = SIDES.map(([side, right, down]) => {
    const place = { x: x + right * radius, y: y + down * radius };
    return { side, ...place, depth: depthAt(depths, x + 2 * right * radius, y + 2 * down * radius) };
  }).sort((one, other) => other.depth - one.depth)[0];
  // One draw picks the type: below 0.12 isolated danger, below 0.4 cardinal, up to 0.72 a lateral
  // buoy, above that a beacon.
  const kind = chance(id, 30);
  if (!deepest || kind < 0.12) {
    return { ...common, kind: 'BOYISD', symbol: 'buoy_danger', x, y };
  }
  if (kind < 0.4) {
    // Only x and y are taken from the place, as its depth was measured farther out than the mark
    // stands.
    const { side, ...place } = deepest;
    return { ...common, kind: 'BOYCAR', symbol: `buoy_${side}`, side, x: place.x, y: place.y };
  }
  // Coming from the sea, which is to the south of more harbours than not, the deep water is to the right of a
  // port mark.
  const isPort = depthAt(depths, x + 2 * radius, y) > depthAt(depths, x - 2 * radius, y);
  // A port mark is red where the rule for America doesn't hold (true !== false) and green where it
  // does (true !== true); starboard marks are the reverse.
  const isRed = isPort !== isRedToStarboard(x, y);
  const colour = isRed ? 'red' : 'green';
  const isBeacon = kind > 0.72;
  // The light borrows height and range from lightOf, without sectors as no bearing is given. Its
  // character is replaced so that it flashes in the mark's own colour.
  return {
    ...common,
    kind: isBeacon ? 'BCNLAT' : 'BOYLAT',
    symbol: isBeacon ? `beacon_${colour}` : `buoy_${isPort ? 'can' : 'cone'}_${colour}`,
    side: isPort ? 'port' : 'starboard',
    light:
      chance(id, 31) < 0.35 ? { ...lightOf(id, false), character: `Fl ${isRed ? 'R' : 'G'} 3s` } : undefined,
    x,
    y,
  };
};

/** Rocks, wrecks and the marks that warn of them. */
export const shoalObjectsIn = (box: Box, depths: Depths, towns: Towns): ChartObject[] =>
  shoalsIn(box)
    .filter(({ x, y }) => x >= box.minX && x < box.maxX && y >= box.minY && y < box.maxY)
    .filter((shoal) => hasRoom(shoal, depthAt(depths, shoal.x, shoal.y, 'bed')))
    .flatMap((shoal): ChartObject[] => {
      const { id, x, y, top } = shoal;
      if (top < 2) {
        const isMarked = chance(id, 32) < 0.55;
        return isMarked ? [rockOf(shoal), markOf(shoal, depths, towns.nearest(x, y)?.name)] : [rockOf(shoal)];
      }
      // From a top of 2 on, most shoals add nothing: a draw above 0.75 gives a mark if the top is
      // under 5, below 0.07 a wreck, and from there to 0.1 an obstruction.
      const kind = chance(id, 33);
      if (kind > 0.1) {
        return top < 5 && kind > 0.75 ? [markOf(shoal, depths, towns.nearest(x, y)?.name)] : [];
      }
      const isWreck = kind < 0.07;
      return [
        {
          id: 4 * id + 2,
          kind: isWreck ? 'WRECKS' : 'OBSTRN',
          symbol: isWreck ? 'wreck' : 'obstruction',
          fromZoom: 12,
          depth: writtenDepth(top),
          x,
          y,
        },
      ];
    });
