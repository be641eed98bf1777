import { expect, it } from 'vitest';
import type { Place } from '@/content/places/place';
import { RoutePointType } from '@/content/routes/route';
import { placesFinder } from './routePoints';

const at = (latitude: number) => ({ type: 'Point' as const, coordinates: [10, latitude] });

it.each([
  ['follows a place that was moved since the unit has got it', { place: 2, onUnit: 1 }, 2],
  ['stays where it was drawn anew, though its place was changed later', { place: 2, onUnit: 2 }, 1],
  ['stays where the unit doesn’t know its place', { place: 2, onUnit: undefined }, 1],
])('a point of a route %s', (_what, { place, onUnit }, expected) => {
  const reef: Place = { _id: 'p', geometry: at(place), updated_at: '2026-06-02T00:00:00Z' };
  const { placesOf } = placesFinder([reef], () => (onUnit === undefined ? undefined : [10, onUnit]));
  const points = [1, 5].map((latitude, index) => ({
    _id: index ? 'q' : 'p',
    geometry: at(latitude),
    pointType: RoutePointType.UserGenerated,
  }));
  const legs = [{ _id: 'l', pointStartId: 'p', pointEndId: 'q' }];
  const [first] = placesOf({ route_places: points, legs, updated_at: '2026-06-01T00:00:00Z' });
  expect(first?.geometry).toEqual(at(expected));
});
