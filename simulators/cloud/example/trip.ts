/*
 * Turns the few points of a trip into a dense track with times and speeds. `along` fills in the
 * positions, then `recorded` walks them once, adding up metres and seconds for the totals.
 */
import { chance } from '../../chart/geometry/chance';
import { type LngLat, toWorld } from '../../chart/geometry/world';
import { metresFrom } from '../publicPlaces/area';
import type { Trip } from './log';

/** Metres between two samples, more or less. */
const APART = 150;
/** Degrees: nobody steers a straight line. */
const WOBBLE = 0.0003;

const along = (points: LngLat[]): LngLat[] => {
  // Each part has its start but not its end, which the next part begins with. A part of 1500
  // metres gives 10 points, and even the shortest gives one.
  const parts = points.slice(1).flatMap((to, index) => {
    const from = points[index] ?? to;
    const steps = Math.max(1, Math.round(metresFrom(toWorld(from))(to) / APART));
    return Array.from({ length: steps }, (_, step): LngLat => {
      // The swerve is 0 at step 0 and reaches its full width from step 4, so each part starts
      // exactly on its point.
      const [share, aside] = [step / steps, WOBBLE * Math.sin(step / 2) * Math.min(1, step / 4)];
      return [from[0] + share * (to[0] - from[0]) + aside, from[1] + share * (to[1] - from[1])];
    });
  });
  return [...parts, ...points.slice(-1)];
};

/** What a phone records on the way, and what it makes of that at the end. */
export const recorded = ({ points, speed }: Pick<Trip, 'points' | 'speed'>, start: number) => {
  const coordinates = along(points);
  let [metres, seconds] = [0, 0];
  const speed_distribution = coordinates.map(([longitude, latitude], index) => {
    const before = coordinates[index - 1];
    const now = speed * (0.7 + 0.6 * chance(index, points.length, 90));
    const step = before ? metresFrom(toWorld(before))([longitude, latitude]) : 0;
    metres += step;
    // The first step is 0 metres, so the first sample has the time `start`. After that, 150 metres
    // at 3 m/s add 50 seconds.
    seconds += step / now;
    return { time: start + Math.round(1000 * seconds), latitude, longitude, speed: now };
  });
  return {
    geometry: { type: 'LineString', coordinates },
    distance: metres / 1000,
    duration: Math.round(seconds),
    average_speed: metres / seconds,
    max_speed: Math.max(...speed_distribution.map((sample) => sample.speed)),
    speed_distribution,
  };
};
