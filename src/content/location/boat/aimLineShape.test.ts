/*
 * Checks the figure of the aim line by the labels, bearings and coordinates in the features of
 * getGeoJson. One helper builds the figure from a few changed values, and another collects a
 * single property from its features. The expected numbers follow from speed times time, with arcs
 * at the whole, two thirds and one third of it.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';
import { Run } from '@/app/testing/run';
import { getDistanceToCoordinates } from '@/measures/geodesy';
import { AIM_LINE_FEATURES, getGeoJson } from './aimLineShape';

let run: Run;
beforeAll(async () => {
  run = await Run.start();
});
afterAll(() => run.end());

const boat = { longitude: 10, latitude: 59, altitude: 0, time: 0 };
const figure = (
  {
    speed = 5,
    heading = 0,
    hours = 1,
    course,
  }: Partial<Record<'speed' | 'heading' | 'hours' | 'course', number>>,
  unit: 'meters' | 'feet' = 'meters',
) => getGeoJson({ ...boat, speed, heading }, hours, course, unit).features;
/**
 * Besides features without the property, || drops the empty text of ticks that carry no label.
 */
const texts = (features: ReturnType<typeof figure>, name: string) =>
  features.flatMap(({ properties }) => properties?.[name] || []);

// At 5 m/s a day makes 432 km, or 233 nautical miles; at 0.5 m/s an hour makes 1800 m.
it.each([
  [{}, 'meters', ['1 hour', '40 min', '20 min'], ['10 nm', '6 nm', '3 nm']],
  [{ speed: 0.5 }, 'meters', ['1 hour', '40 min', '20 min'], ['1800 m', '1200 m', '600 m']],
  [{ speed: 0.5 }, 'feet', ['1 hour', '40 min', '20 min'], ['5906 ft', '3937 ft', '1969 ft']],
  [{ hours: 12 }, 'meters', ['12 hour', '8 hour', '4 hour'], ['117 nm', '78 nm', '39 nm']],
  [{ hours: 24 }, 'meters', ['1 days', '16 hour', '8 hour'], ['233 nm', '156 nm', '78 nm']],
] as const)('tells times and distances of %o in %s', (travel, unit, times, distances) => {
  const features = figure(travel, unit);
  expect([texts(features, 'time'), texts(features, 'radius')]).toEqual([times, distances]);
});

// Heading 5 spans 305° to 65°, which holds the labels 330, N, 30 and 60. N comes twice because the
// scale runs a full turn and has a position at both ends. The sort is by text, hence 120 before
// 30.
it.each([
  [90, '120 150 30 60 E'],
  [0, '30 300 330 60 N N'],
  [5, '30 330 60 N N'],
])('has the bearings around %i° on its scale', (heading, expected) => {
  expect(texts(figure({ heading }), 'text').sort().join(' ')).toBe(expected);
});

// Course 200 asks for a turn of 110°, held to 60°, so 90 + 60 = 150. Course 350 is a turn of
// -100°, held to -60°, which gives 30.
it.each([
  [100, 100],
  [200, 150],
  [350, 30],
])('marks a course of %i° at %i° when the boat heads east', (course, degree) => {
  const mark = figure({ heading: 90, course }).at(-1);
  expect(mark?.properties).toEqual({ type: AIM_LINE_FEATURES.COURSE_INDICATOR, degree });
});

it('draws its arcs as far from the boat as it gets', () => {
  const arcs = figure({}).flatMap(({ geometry }) =>
    geometry.type === 'LineString' ? [geometry.coordinates] : [],
  );
  const distances = arcs.map((arc) => arc.map((position) => getDistanceToCoordinates([10, 59], position)));
  // Kilometres: 5 m/s for 3600 s is 18. Nearest and farthest position must both match, so the
  // whole arc is checked.
  for (const [index, expected] of [18, 12, 6].entries()) {
    expect(Math.min(...(distances[index] ?? []))).toBeCloseTo(expected);
    expect(Math.max(...(distances[index] ?? []))).toBeCloseTo(expected);
  }
});
