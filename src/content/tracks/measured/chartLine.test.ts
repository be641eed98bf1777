import { expect, it } from 'vitest';
import { getDistanceToCoordinates, nearestPointOnLine, type Position } from '@/measures/geodesy';
import { chartLineOf } from './chartLine';
import { type Measured, nameOf } from './nameOf';

/** A boat under way, with the trembling of its satellites, as a phone hears of it each second. */
const sail = (positions: number, longitude: number, latitude: number, speed: number): Position[] => {
  const metre = 1 / 111_195;
  let [east, north] = [longitude, latitude];
  return Array.from({ length: positions }, (_, second) => {
    const course = Math.sin(second / 500) + Math.floor(second / 700);
    east += (speed * metre * Math.sin(course)) / Math.cos((north * Math.PI) / 180);
    north += speed * metre * Math.cos(course);
    const trembling = metre * Math.sin(second * 7);
    return [east > 180 ? east - 360 : east, north + trembling];
  });
};

it.each([
  ['at home', sail(4000, 10, 59, 3)],
  ['over the date line', sail(4000, 179.99, -18, 3)],
  ['on long legs in the north', sail(4000, 10, 75, 100)],
  ['there and back', [...sail(2000, 10, 59, 3), ...sail(2000, 10, 59, 3).reverse()]],
])('misses no position %s by more than two metres, with few of them', (_where, line) => {
  const shown = chartLineOf(line);
  const missed = line.map((position) => {
    const nearest = nearestPointOnLine(shown, position)?.position ?? [];
    return getDistanceToCoordinates(nearest, position) * 1000;
  });
  expect(Math.max(...missed)).toBeLessThan(2.01);
  expect(shown.length).toBeLessThan(line.length / 5);
  expect([shown[0], shown.at(-1)]).toEqual([line[0], line.at(-1)]);
});

it('gives the same numbers the same name, whoever has written them, and others another one', () => {
  const geometry = {
    coordinates: [
      [10, 59.1],
      [10.1, 59],
    ],
  };
  const sample = { time: 1, latitude: 59.1, longitude: 10, speed: 3.5, accuracy: undefined, heading: -0 };
  const name = nameOf({ geometry, speed_distribution: [sample, sample] });
  const { time, ...others } = sample;
  const copy = { ...others, heading: 0, altitude: null, time };
  expect(nameOf(JSON.parse(JSON.stringify({ geometry, speed_distribution: [copy, copy] })))).toBe(name);
  const different = [
    { geometry, speed_distribution: [sample, { ...sample, speed: 3.6 }] },
    { geometry, speed_distribution: [sample] },
    { geometry, speed_distribution: [sample, { ...sample, wind: 5 }] },
    { geometry, speed_distribution: [sample, { ...sample, heading: 3.5 }] },
    { geometry: { coordinates: geometry.coordinates.toReversed() }, speed_distribution: [sample, sample] },
    { geometry },
  ];
  expect(new Set([name, ...different.map((measured: Measured) => nameOf(measured))]).size).toBe(
    different.length + 1,
  );
});
