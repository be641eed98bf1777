/*
 * Holds the sample log as plain data, which `beginLife` turns into items and `recorded` into
 * tracks. Routes and trips give only their turning points: a route is stored with just these,
 * while a trip is filled up with samples in between. The entries are tied together by text and
 * order alone, with nothing to check them: a trip names its place by title, and the trips stand
 * newest first.
 */
import type { LngLat } from '../../chart/geometry/world';
import type { Subject } from '../../pictures/scenes';

// What a skipper from Drøbak has kept so far. Whatever lies on a line here has water under it.

export interface ExamplePlace {
  /**
   * Trips find a place by this text, and the first match wins, so two places should not share one.
   */
  title: string;
  /**
   * Stored unchanged as the `category_id` of the place.
   */
  category: string;
  /**
   * Longitude first, then latitude, as GeoJSON has it.
   */
  position: LngLat;
  description?: string;
  /**
   * Without one the place is stored with no `images`.
   */
  photo?: Subject;
}

/**
 * All of these go to the skipper, in this order. Before renaming one, look for its title among the
 * `TRIPS`.
 */
export const PLACES: ExamplePlace[] = [
  {
    title: 'Lee of Håøya',
    category: 'Anchoring',
    position: [10.542, 59.7],
    description: 'Sand, four meters. Good in anything from the east.',
    photo: 'bay',
  },
  {
    title: 'Langøyene',
    category: 'Anchoring',
    position: [10.7205, 59.875],
    description: 'Full on Saturdays.',
  },
  { title: 'Behind Steilene', category: 'Anchoring', position: [10.596, 59.8135] },
  {
    title: 'Cod at dusk',
    category: 'Big_fish',
    position: [10.62, 59.5695],
    description: 'Red jig, 25 meters.',
  },
  { title: 'Mackerel in July', category: 'School_fish', position: [10.628, 59.6] },
  {
    title: 'Old ferry',
    category: 'Wreck',
    position: [10.598, 59.514],
    description: 'Keep the anchor on board.',
  },
  { title: 'Touched bottom here', category: 'Warning', position: [10.613, 59.6745] },
  { title: 'Kelp wall', category: 'Diving', position: [10.618, 59.47] },
  { title: 'Diesel, open late', category: 'Fuel', position: [10.487, 59.806], photo: 'fuel' },
  { title: 'Waffles at Holmsbu', category: 'Cafe', position: [10.422, 59.563] },
  { title: 'Our buoy', category: 'Mooring', position: [10.624, 59.659], photo: 'boat' },
  { title: 'Ramp for the dinghy', category: 'Ramp', position: [10.68, 59.5235] },
];

export interface ExampleLine {
  name: string;
  /**
   * In a route this becomes the title of the first point, and `to` that of the last. In a trip
   * both are stored on the track itself.
   */
  from: string;
  to: string;
  description: string;
  /**
   * At least two, in sailing order. One point alone would make a route without legs and a trip
   * without any distance.
   */
  points: LngLat[];
}

export const ROUTES: ExampleLine[] = [
  {
    name: 'Drøbak to Son',
    from: 'Drøbak',
    to: 'Son',
    description: 'Leave with the ebb.',
    points: [
      [10.624, 59.659],
      [10.646, 59.528],
      [10.658, 59.52],
      [10.678, 59.52],
    ],
  },
  {
    name: 'Out to the islands',
    from: 'Vollen',
    to: 'Langøyene',
    description: 'Watch out for the ferries off Nesodden.',
    points: [
      [10.496, 59.81],
      [10.666, 59.879],
      [10.718, 59.876],
    ],
  },
];

export interface Trip extends ExampleLine {
  /**
   * Sets both the time of the first sample and the date on which the track was saved, counted back
   * from the moment the data are made.
   */
  daysAgo: number;
  /** Meters per second. */
  speed: number;
  /** By its title. */
  place?: string;
  /**
   * In the order in which they were taken: they are spread along the track from start to end.
   */
  photos: Subject[];
}

/**
 * Newest first, 3, 12 and 40 days ago. `beginLife` goes through them backwards, so a new trip must
 * be put in by its age for the newest to be stored last.
 */
export const TRIPS: Trip[] = [
  {
    name: 'To Holmsbu for waffles',
    from: 'Drøbak',
    to: 'Holmsbu',
    description: 'Reefed off Rødtangen, sun again after lunch.',
    daysAgo: 3,
    speed: 2.9,
    place: 'Waffles at Holmsbu',
    photos: ['boat', 'bay', 'house'],
    points: [
      [10.624, 59.659],
      [10.622, 59.56],
      [10.536, 59.512],
      [10.426, 59.517],
      [10.402, 59.532],
      [10.418, 59.561],
      [10.422, 59.563],
    ],
  },
  {
    name: 'Evening sail',
    from: 'Vollen',
    to: 'Steilene',
    description: 'Hardly any wind, and nobody minded.',
    daysAgo: 12,
    speed: 1.6,
    place: 'Behind Steilene',
    photos: ['boat'],
    points: [
      [10.496, 59.81],
      [10.602, 59.816],
    ],
  },
  {
    name: 'Fishing off Filtvet',
    from: 'Drøbak',
    to: 'Filtvet',
    description: 'Three cod, one boot.',
    daysAgo: 40,
    speed: 4.2,
    place: 'Cod at dusk',
    photos: ['bay', 'boat'],
    points: [
      [10.624, 59.659],
      [10.63, 59.57],
    ],
  },
];

/** A friend's, who has shared them. */
export const FROM_THE_MATE: { place: ExamplePlace; route: ExampleLine } = {
  place: { title: 'My secret cove', category: 'Anchoring', position: [10.607, 59.8835], photo: 'bay' },
  route: {
    name: 'Son to Holmsbu',
    from: 'Son',
    to: 'Holmsbu',
    description: 'Shall we, on Sunday?',
    points: [
      [10.678, 59.52],
      [10.598, 59.514],
      [10.544, 59.507],
      [10.416, 59.52],
      [10.402, 59.541],
      [10.418, 59.561],
      [10.422, 59.563],
    ],
  },
};
