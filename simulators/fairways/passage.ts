/*
 * Turns lists of coordinates into lines that can be asked for a position and heading at a distance
 * in metres from their start. The constructor of `Passage` measures the legs one after another and
 * adds up their lengths; `at` finds the leg by its start and interpolates within it. Two sets of
 * such lines are built from flat number lists in JSON when the module loads.
 */
import type { LngLat } from '../chart/geometry/world';
import FAIRWAYS from './fairways.json';

const METRES = 111_195;

const step = ([fromX, fromY]: LngLat, [toX, toY]: LngLat) => {
  // A degree of longitude shrinks with the cosine of the latitude: at 60° north it is about 55,600
  // metres, half a degree of latitude.
  const east = METRES * (toX - fromX) * Math.cos((fromY * Math.PI) / 180);
  const north = METRES * (toY - fromY);
  return {
    length: Math.hypot(east, north),
    heading: ((Math.atan2(east, north) * 180) / Math.PI + 360) % 360,
  };
};

/** A line on the water, and where on it one is after so many metres. */
export class Passage {
  private readonly steps: { from: LngLat; to: LngLat; start: number; length: number; heading: number }[] = [];
  readonly length: number = 0;

  constructor(readonly points: LngLat[]) {
    for (const [index, to] of points.slice(1).entries()) {
      const from = points[index] ?? to;
      // `start` takes the length before this leg is added, so the first leg starts at 0.
      this.steps.push({ from, to, start: this.length, ...step(from, to) });
      this.length += step(from, to).length;
    }
  }

  at(metres: number): { position: LngLat; heading: number } {
    const found = this.steps.findLast(({ start }) => start <= metres) ?? this.steps[0];
    if (!found) {
      throw new Error('A passage needs two points');
    }
    const { from, to, start, length, heading } = found;
    // Clamped, so a negative distance gives the first point and one past the end the last; a leg
    // without length would divide by zero.
    const part = length ? Math.min(1, Math.max(0, (metres - start) / length)) : 0;
    return { position: [from[0] + part * (to[0] - from[0]), from[1] + part * (to[1] - from[1])], heading };
  }
}

const passageOf = (numbers: number[]) =>
  new Passage(
    Array.from(
      { length: numbers.length / 2 },
      (_, index): LngLat => [numbers[2 * index] ?? 0, numbers[2 * index + 1] ?? 0],
    ),
  );

/** Where ships sail in the Oslo fjord, and where small boats do. */
export const SHIP_FAIRWAYS = FAIRWAYS.ships.map(passageOf);
export const SMALL_FAIRWAYS = FAIRWAYS.smallBoats.map(passageOf);
