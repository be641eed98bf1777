import { expect, it } from 'vitest';
import { freeMiddleOf } from './freeMiddle';
import { pointOnEarth } from './pointOnEarth';

it.each([
  ['beyond 180°', 181],
  ['from -180° on', -179],
])('finds the middle of a chart over the date line whose east is counted %s', (_how, east) => {
  const view = { bounds: [178, -1, east, 1], zoom: 8, bearing: 0 } as const;
  const { coordinates } = pointOnEarth(freeMiddleOf(view, [0, 0, 0, 0]));
  expect(coordinates).toEqual([expect.closeTo(179.5), expect.closeTo(0)]);
});
