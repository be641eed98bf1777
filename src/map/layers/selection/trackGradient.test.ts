/*
 * Checks the gradient along a track: its stops, their shades, how close together they may lie, and
 * the input that yields no gradient at all. Made-up tracks run due north, so that distances follow
 * from latitude alone.
 */
import { expect, it } from 'vitest';
import { getGradientLineStyleByParam } from './trackGradient';

const KM_PER_DEGREE = 111.195;
/**
 * Spreads the samples evenly: four speeds over 2 kilometres lie two thirds of a kilometre apart.
 * It needs at least two, or the division is by zero.
 */
const track = (kilometres: number, speeds: unknown[]) =>
  speeds.map((speed, index) => ({
    longitude: 0,
    latitude: (index * kilometres) / (speeds.length - 1) / KM_PER_DEGREE,
    speed,
  }));
/**
 * The first three entries are the interpolation's head; after them positions and colours
 * alternate.
 */
const stopsOf = (distribution: unknown[]) => {
  const { lineGradient } = getGradientLineStyleByParam(distribution, 'speed', 'light');
  return Array.isArray(lineGradient) ? lineGradient.slice(3) : undefined;
};

it('is darker where the boat was faster', () => {
  const stops = stopsOf(track(2, [0, 5, 10, 10])) ?? [];
  expect(stops.filter((_, index) => index % 2 === 0)).toEqual([0, 0.33, 0.67, 1]);
  // Slicing off 0, the base colour and 0.33 leaves a colour in front, so the even indexes are now
  // colours. The sum of red, green and blue stands for lightness.
  const lightness = stops
    .slice(3)
    .filter((_, index) => index % 2 === 0)
    .map((color) => (String(color).match(/\d+/g) ?? []).reduce((sum, part) => sum + Number(part), 0));
  expect(lightness).toEqual([...lightness].sort((a, b) => b - a));
  expect(new Set(lightness).size).toBe(3);
});

it('has a stop for every fiftieth of a kilometre at most, however many points there are', () => {
  const stops =
    stopsOf(
      track(
        0.6,
        Array.from({ length: 500 }, (_, index) => 1 + (index % 7)),
      ),
    ) ?? [];
  // Here 0.6 kilometres make 30 steps and a least gap of 0.03, which leaves 34 stops of 500
  // samples.
  expect(stops.length / 2).toBeLessThanOrEqual(51);
  expect(stops.length / 2).toBeGreaterThan(25);
});

// A later gap turns into NaN, which spoils the highest value and with it the whole gradient; a
// single point has no length to divide.
it.each([
  ['bare numbers', [1, 2, 3]],
  ['a first point without the value', track(1, [undefined, 1, 2])],
  ['a later point without the value', track(1, [1, undefined, 2])],
  ['nothing but zeros', track(1, [0, 0, 0])],
  ['a single point', [{ longitude: 0, latitude: 0, speed: 3 }]],
  ['nothing', []],
])('is plain for %s', (_what, distribution) => {
  expect(stopsOf(distribution)).toBeUndefined();
});
