/*
 * Builds made-up content in the shape that the store holds: single places, or a whole state with
 * places, routes and tracks. All of it follows from an index, so the same arguments give the same
 * data in each run. Small helpers make the ids, shared fields and lines, and the two exported
 * builders put them together.
 */
import type { Place } from '@/content/places/place';

/** Data of the size that a user may have. */
const position = (index: number) => [10 + (index % 1000) / 1000, 59 + index / 100_000];
/**
 * The kind in front keeps equal indexes of different kinds apart: id('aa', 255) is aa, then 18
 * zeros, then ff.
 */
const id = (kind: string, index: number) => `${kind}${index.toString(16).padStart(20, '0')}`;
const common = (kind: string, index: number) => ({
  _id: id(kind, index),
  client_id: `LOCAL-${id('', index).slice(-16)}`,
  sync_id: String(index),
  created_at: '2026-05-01T10:00:00.000Z',
  updated_at: '2026-05-01T10:00:00.000Z',
  flags: 0,
});
/**
 * Steps of 7 set the points apart: line(0, 20) starts at [10, 59] and goes on to [10.007,
 * 59.00007].
 */
const line = (index: number, points: number) => ({
  type: 'LineString',
  coordinates: Array.from({ length: points }, (_, step) => position(index + step * 7)),
});
const many = <Made>(count: number, make: (index: number) => Made) =>
  Array.from({ length: count }, (_, index) => make(index));

export const place = (index: number): Place => ({
  ...common('aa', index),
  item_type: 'PLACE',
  title: `Anchorage ${index}`,
  description: 'Good holding in sand, open to the south.',
  category_id: 'Anchoring',
  color_id: index % 7,
  zoomlevel: 14,
  images: [],
  geometry: { type: 'Point', coordinates: [10 + index / 10_000, 59] },
});

/**
 * The second number counts for routes and tracks alike: storedFleet(5, 2) holds two of each.
 */
export const storedFleet = (places: number, others: number): Record<string, unknown> => ({
  places: { places: many(places, place), loading: false },
  routes: {
    routes: many(others, (index) => ({
      ...common('bb', index),
      name: `Route ${index}`,
      geometry: line(index, 20),
    })),
    loading: false,
  },
  tracks: {
    tracks: many(others, (index) => ({
      ...common('cc', index),
      name: `Track ${index}`,
      from: 'Here',
      to: 'There',
      geometry: line(index, 300),
      speed_distribution: many(300, (step) => step % 9),
    })),
    loading: false,
  },
});
