/*
 * Answers a search for a place by text, as a geocoder does, with features ranked around a focus.
 * Harbours, waters and towns are first brought into one shape, `NamedPlace`, so that a single
 * formula can weigh them against each other. Distances are reckoned between world points, and only
 * the answer goes back to longitude and latitude.
 */
import { type LngLat, metresAcross, toLngLat, toWorld, type WorldPoint } from './chart/geometry/world';
import { plainName, type Town } from './chart/objects/towns';
import { WATER_NAMES } from './chart/objects/waterNames';
import type { SeaChart } from './chart/seaChart';
import { harboursAround } from './cloud/harbours';

interface NamedPlace {
  id: string;
  name: string;
  /** The kind of place. */
  source: string;
  point: WorldPoint;
  /** How many people live there, more or less. */
  weight: number;
  category?: string;
  /** The country. */
  adm2?: string;
}

/** Sailors look for harbours and waters, however few live there. */
const AT_SEA = 1_000_000;
/** Metres: nearer ones of one name are one place. */
const TWINS = 10_000;
const LIMIT = 10;

const countries = new Intl.DisplayNames('en', { type: 'region' });

/**
 * Both limits belong to the smaller kind: 50,000 people still make a town, and 5,000 a village.
 */
export const kindOfTown = (population: number) => {
  if (population > 50_000) {
    return 'city';
  }
  return population > 5000 ? 'town' : 'village';
};

const townPlace = ({ id, name, country, population, x, y }: Town): NamedPlace => ({
  id: `town-${id}`,
  name,
  source: kindOfTown(population),
  point: [x, y],
  weight: population,
  adm2: countries.of(country),
});

const waters = WATER_NAMES.map(
  ({ name, fromZoom, point }): NamedPlace => ({
    id: `water-${name}`,
    name,
    source: fromZoom < 8 ? 'country' : 'region',
    point,
    weight: AT_SEA,
  }),
);

/**
 * The country of a harbour is taken from the nearest town. "ZZ" is the standard code for an
 * unknown region, used if there is no town.
 */
const harboursNear = async (chart: SeaChart, here: WorldPoint) => {
  const towns = await chart.objects.towns();
  return (await harboursAround(chart, here)).map(({ _id, name, category, geometry }): NamedPlace => {
    const point = toWorld(geometry.coordinates);
    return {
      id: _id,
      name: String(name),
      source: 'public_places',
      point,
      weight: AT_SEA,
      category: String(category),
      adm2: countries.of(towns.nearest(...point)?.country ?? 'ZZ'),
    };
  });
};

/**
 * The scale is the one at the first point's `y`, which serves for both.
 */
const metresBetween = ([x, y]: WorldPoint, [otherX, otherY]: WorldPoint) =>
  Math.hypot(otherX - x, otherY - y) * metresAcross(y);

const closeness = (name: string, wanted: string) => {
  if (name === wanted) {
    return 100;
  }
  return name.startsWith(wanted) ? 10 : 1;
};

/** Harbours, waters and towns with a word in their name that begins like the text, the likeliest first. */
export const placesNamed = async (chart: SeaChart, text: string, focus: Readonly<LngLat>) => {
  const here = toWorld(focus);
  const wanted = plainName(text.trim());
  // The space before both texts ties the match to the beginning of a word. An empty text matches
  // every harbour and water.
  const atSea = [...(await harboursNear(chart, here)), ...waters].filter(({ name }) =>
    ` ${plainName(name)}`.includes(` ${wanted}`),
  );
  const towns = (await chart.objects.towns()).named(wanted).map(townPlace);
  // An exact name 10 km away with a weight of 1,000,000 scores 100 * 1,001,000 / 20,000 = 5005.
  // The added 1000 lets places without inhabitants count, and TWINS prevents a division by zero at
  // the focus itself.
  const likelihood = ({ name, point, weight }: NamedPlace) =>
    (closeness(plainName(name), wanted) * (weight + 1000)) / (metresBetween(here, point) + TWINS);

  const found: NamedPlace[] = [];
  const ranked = [...atSea, ...towns].map((place) => ({ place, likelihood: likelihood(place) }));
  for (const { place } of ranked.sort((one, other) => other.likelihood - one.likelihood)) {
    // Since the list is sorted, the likelier twin is already in `found` and stays. Dropped twins
    // do not use up the limit.
    const isTwin = found.some(
      ({ name, point }) => name === place.name && metresBetween(point, place.point) < TWINS,
    );
    if (!isTwin) {
      found.push(place);
    }
    if (found.length === LIMIT) {
      break;
    }
  }
  return found.map(({ point, weight: _weight, ...properties }) => ({
    type: 'feature',
    geometry: { type: 'Point', coordinates: toLngLat(point) },
    properties,
  }));
};
