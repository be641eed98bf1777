import { metresAcross } from '../geometry/world';
import type { ChartObject } from './chartObject';
import { GUEST_HARBOURS } from './guestHarbours';
import type { Town } from './towns';

/** Metres from the middle of a town to the water, at most, for it to have a harbour. */
const farthest = (population: number) => (population > 20_000 ? 3500 : 1600);
const PORT_POPULATION = 60_000;

/** The point of a shore that is nearest to a place. */
const landingOf = ({ x, y }: { x: number; y: number }, shores: Float64Array) => {
  let [least, landingX, landingY] = [Infinity, x, y];
  for (let at = 0; at < shores.length; at += 4) {
    const awayX = (shores[at] ?? 0) - x;
    const awayY = (shores[at + 1] ?? 0) - y;
    const away = awayX * awayX + awayY * awayY;
    if (away < least) {
      [least, landingX, landingY] = [away, x + awayX, y + awayY];
    }
  }
  return { x: landingX, y: landingY, distance: Math.sqrt(least) * metresAcross(y) };
};

/** Metres between two harbours at least. */
const APART = 2200;

/** Metres from the known position of a harbour to the shore of the chart. */
const MISPLACED = 400;

const guestHarboursOf = (shores: Float64Array): ChartObject[] =>
  GUEST_HARBOURS.flatMap(({ id, name, ...place }) => {
    const { x, y, distance } = landingOf(place, shores);
    return distance > MISPLACED ? [] : { id, kind: 'SMCFAC', symbol: 'marina', name, fromZoom: 11, x, y };
  });

/** Each town by the water has one, the largest first; its suburbs share it. */
export const harboursOf = (towns: readonly Town[], shores: Float64Array): ChartObject[] => {
  const harbours: ChartObject[] = [];
  for (const town of towns) {
    const { x, y, distance } = landingOf(town, shores);
    const scale = metresAcross(y);
    const isTaken = harbours.some((other) => Math.hypot(other.x - x, other.y - y) * scale < APART);
    if (distance < farthest(town.population) && !isTaken) {
      const isPort = town.population > PORT_POPULATION;
      harbours.push({
        id: town.id,
        kind: isPort ? 'HRBFAC' : 'SMCFAC',
        symbol: isPort ? 'harbour' : 'marina',
        name: town.name,
        fromZoom: isPort ? 8 : town.population > 8000 ? 10 : 11,
        x,
        y,
      });
    }
  }
  return [...harbours, ...guestHarboursOf(shores)];
};
