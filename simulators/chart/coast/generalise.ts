import type { Polygon, Ring } from '../geometry/rings';

const areaOf = (ring: Ring): number => {
  let [fromX, fromY] = ring.at(-1) ?? [0, 0];
  let sum = 0;
  for (const [x, y] of ring) {
    sum += fromX * y - x * fromY;
    [fromX, fromY] = [x, y];
  }
  return Math.abs(sum) / 2;
};

/** Leaves out each corner that adds less than this area, but never two neighbours at once. */
const withoutSmallCorners = (ring: Ring, least: number): Ring => {
  const kept: Ring = [];
  let hasLeftOut = false;
  ring.forEach(([x, y], index) => {
    const [fromX, fromY] = kept.at(-1) ?? ring.at(-1) ?? [x, y];
    const [toX, toY] = ring[(index + 1) % ring.length] ?? [x, y];
    const adds = Math.abs((x - fromX) * (toY - fromY) - (toX - fromX) * (y - fromY)) / 2;
    hasLeftOut = !hasLeftOut && adds < least;
    if (!hasLeftOut) {
      kept.push([x, y]);
    }
  });
  return kept;
};

/** The smallest corners go first: that keeps the shape, where lines drawn from afar to afar would end in spikes. */
const simplified = (ring: Ring, least: number): Ring => {
  let kept = ring;
  for (const share of [1 / 16, 1 / 8, 1 / 4, 1 / 2, 1]) {
    for (let next = kept; next.length > 3; next = withoutSmallCorners(kept, share * least)) {
      const isDone = next !== kept && next.length === kept.length;
      kept = next;
      if (isDone) break;
    }
  }
  return kept;
};

/** Square pixels of a view: what a corner adds, and how large islands and lakes are that stay. */
const CORNER = 8;
const ISLAND = 2;
const LAKE = 1500;

/** The map's pixels along the edge of a tile. */
const TILE = 512;

/** Far in the north and south the map is so large that it would show ten times as much of the coast. */
const enlargement = ([[, y] = [0, 0.5]]: Ring) => Math.max(1, (Math.cosh((1 - 2 * y) * Math.PI) / 2) ** 2);

/** Land as a view of this zoom can show it. */
export const generalise = (land: Polygon[], zoom: number): Polygon[] => {
  const pixel = (2 ** -zoom / TILE) ** 2;
  return land.flatMap(([outline = [], ...lakes]): Polygon[] => {
    const unit = pixel * enlargement(outline);
    return areaOf(outline) < ISLAND * unit
      ? []
      : [
          [outline, ...lakes.filter((lake) => areaOf(lake) > LAKE * unit)].map((ring) =>
            simplified(ring, CORNER * unit),
          ),
        ];
  });
};
