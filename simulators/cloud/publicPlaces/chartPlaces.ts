/*
 * Makes up the public places of the chart: harbours, what stands beside them, and some of the
 * anchorages. Nothing is stored. A number computed from the id decides tags, photos and contact
 * details, so the same id gives the same place every time. chartPlacesUnder builds all places
 * around a box, and chartPlaceOf builds a single one again from its id by way of the same
 * functions, so that a search and a lookup agree.
 */
import { chance } from '../../chart/geometry/chance';
import { type Box, type LngLat, metresAcross, toLngLat, toWorld } from '../../chart/geometry/world';
import type { Towns } from '../../chart/objects/towns';
import type { SeaChart } from '../../chart/seaChart';
import type { JsonRecord } from '../../http/record';
import { pictureName } from '../../pictures/pictures';
import type { Subject } from '../../pictures/scenes';
import { PICTURES } from '../addresses';
import { type Harbour, harbourOf, harboursUnder } from '../harbours';
import { type Anchorage, anchorageOf, anchoragesUnder } from './anchorages';
import { guideIdOf, isInGuide } from './guideIds';
import { PEOPLE } from './words';

/** A place that everybody sees, as the application receives it. */
export interface PublicPlace extends JsonRecord {
  /**
   * Has to hold enough to find the place again, since chartPlaceOf has nothing else to go by.
   */
  _id: string;
  name: string;
  /**
   * The same word as the category: placeOf fills both from one value.
   */
  category_id: string;
  geometry: { type: 'Point'; coordinates: LngLat };
}

interface Look {
  category: string;
  /**
   * Chooses the pictures that the photos show.
   */
  subject: Subject;
  /** Those that such a place may have. */
  tags: string[];
  description: string;
  /**
   * Adds a phone number and a website.
   */
  isShop?: boolean;
}

interface Kind extends Look {
  /** How many harbors have one beside them, from 0 to 1. */
  share: number;
  /**
   * Makes the place's name from that of the harbor it stands beside.
   */
  named: (harbour: string) => string;
}

const MARINA: Look = {
  category: 'Marina',
  subject: 'harbour',
  tags: ['Fuel', 'Guest_harbor', 'Repairs', 'Ramp', 'Toilet', 'Trash_can', 'Electricity', 'Kiosk'],
  description: 'Guests lie at the outer jetty. Pay at the machine by the harbor office.',
  isShop: true,
};

/** What stands around a harbor, by the last word of its id. */
const BESIDE: Record<string, Kind> = {
  fuel: {
    category: 'Fuel',
    subject: 'fuel',
    tags: [],
    description: 'Diesel and petrol around the clock, by card.',
    share: 0.55,
    named: (harbour) => `${harbour} Fuel Berth`,
    isShop: true,
  },
  ramp: {
    category: 'Ramp',
    subject: 'ramp',
    tags: [],
    description: 'Concrete down to one meter below low water. Trailers can stay for a day.',
    share: 0.5,
    named: (harbour) => `${harbour} Ramp`,
  },
  guests: {
    category: 'Guest_harbor',
    subject: 'harbour',
    tags: ['Fuel', 'Ramp', 'Kiosk', 'Electricity', 'Toilet'],
    description: 'Twenty berths with stern buoys.',
    share: 0.3,
    named: (harbour) => `${harbour} Guest Jetty`,
  },
  club: {
    category: 'Yacht_club',
    subject: 'harbour',
    tags: ['Guest_harbor', 'Ramp', 'Electricity', 'Toilet'],
    description: 'Visitors are welcome on Thursdays, when we race around the buoys.',
    share: 0.25,
    named: (harbour) => `${harbour} Yacht Club`,
  },
  kitchen: {
    category: 'Restaurant',
    subject: 'house',
    tags: [],
    description: 'Fish from the morning, waffles from noon.',
    share: 0.4,
    named: (harbour) => `The Quay Kitchen, ${harbour}`,
    isShop: true,
  },
  chandler: {
    category: 'Business',
    subject: 'house',
    tags: ['Groceries', 'Equipment', 'Repairs', 'Boats'],
    description: 'Ropes, paint and whatever broke yesterday.',
    share: 0.25,
    named: (harbour) => `${harbour} Chandlery`,
    isShop: true,
  },
};

/**
 * Turns a region code into its English name, such as NO into Norway.
 */
const countries = new Intl.DisplayNames('en', { type: 'region' });

/** A place's own number, by which chance decides the rest. */
const seedOf = (id: string) => [...id].reduce((sum, sign) => (sum * 31 + sign.charCodeAt(0)) % 1_000_003, 7);

/**
 * The number of photos follows from the seed: a chance of 0.6 gives floor(2.4), so two, and one
 * below 0.25 gives none.
 */
const photosOf = (id: string, subject: Subject, seed: number) =>
  Array.from({ length: Math.floor(4 * chance(seed, 60)) }, (_, index) => {
    // The index moves both the person and the picture on by one, so the photos of a place differ
    // in their authors as long as PEOPLE is longer than the list. The remainder starts again at
    // the first person after the last.
    const [user_first_name, user_last_name] = PEOPLE[(seed + index) % PEOPLE.length] ?? [];
    const photo = `${id}-photo-${index + 1}`;
    const url = PICTURES + pictureName(subject, seed + index);
    return { _id: photo, id: photo, links: { url }, user_first_name, user_last_name };
  });

/**
 * Sets everything that doesn't come from the look by the seed of the id. Each tag is drawn by its
 * position in the list, so reordering the tags of a look changes which ones existing places have.
 */
const placeOf = (
  id: string,
  coordinates: LngLat,
  { category, subject, tags, description, isShop }: Look,
  name: string,
  towns: Towns,
): PublicPlace => {
  const seed = seedOf(id);
  // There may be no town, and then the names of the areas stay undefined.
  const town = towns.nearest(...toWorld(coordinates));
  return {
    _id: id,
    name,
    category,
    category_id: category,
    geometry: { type: 'Point', coordinates },
    tags: tags.filter((_, index) => chance(seed, index, 61) < 0.6),
    images: photosOf(id, subject, seed),
    links: {},
    promoted: category === 'Marina' && chance(seed, 62) < 0.1,
    published: true,
    description,
    ...(isShop && {
      phone_number: `+00 555 ${String(seed).padStart(6, '0')}`,
      website: `https://place-${seed}.example`,
    }),
    adm_areas: { adm2: town && countries.of(town.country), adm4: town?.name },
    created_at: '2020-05-01T08:00:00.000Z',
    updated_at: '2024-05-01T08:00:00.000Z',
  };
};

/** Metres from a harbor to what stands beside it. */
const APART = 90;

/** A harbor, which the partner's guide may know as well, and what stands around it. */
const placesAt = (harbour: Harbour, towns: Towns): PublicPlace[] => {
  // From the harbor's id alone, so its neighbours stay the same whichever box was searched.
  const seed = seedOf(harbour._id);
  const { coordinates } = harbour.geometry;
  const [x, y] = toWorld(coordinates);
  const beside = Object.entries(BESIDE).flatMap(([word, kind], index) => {
    // The index is the entry's place in BESIDE and decides both whether it stands here and in
    // which direction. Inserting or reordering entries there moves, adds and removes neighbours of
    // existing harbors; a new one belongs at the end.
    if (chance(seed, index, 63) >= kind.share) {
      return [];
    }
    // The index serves as an angle in radians, which spreads the neighbours on a circle. The fuel
    // berth, at 0, lies 90 m to the right; the ramp, at 1, about 49 m right and 76 m down.
    // Dividing by metresAcross turns metres into world units.
    const [right, down] = [Math.cos(index), Math.sin(index)].map((part) => (part * APART) / metresAcross(y));
    const position = toLngLat([x + (right ?? 0), y + (down ?? 0)]);
    // The word at the end of the id tells neighbours of one harbor apart, and gives each a seed of
    // its own.
    return placeOf(`${harbour._id}-${word}`, position, kind, kind.named(harbour.name), towns);
  });
  const marina = placeOf(harbour._id, coordinates, MARINA, harbour.name, towns);
  // An empty object leaves the key out altogether for a harbor that the guide doesn't know.
  const link = isInGuide(harbour) ? { navily_id: String(guideIdOf(harbour)) } : {};
  return [{ ...marina, ...link }, ...beside];
};

const ANCHORAGE: Look = {
  category: 'Anchoring',
  subject: 'bay',
  tags: [],
  description: 'Swinging room for six.',
};

/** Some of the partner's anchorages stand among our places too. */
const placesOn = ({ number, name, position }: Anchorage, towns: Towns): PublicPlace[] =>
  chance(number % 65_536, 64) < 0.4
    ? [{ ...placeOf(`anchorage-${number}`, position, ANCHORAGE, name, towns), navily_id: String(number) }]
    : [];

/** Everything that the community has told of the waters in a box, and perhaps some more around it. */
export const chartPlacesUnder = async (chart: SeaChart, box: Box): Promise<PublicPlace[]> => {
  // None of the three needs another's result, so they are fetched together.
  const [towns, harbours, anchorages] = await Promise.all([
    chart.objects.towns(),
    harboursUnder(chart, box),
    anchoragesUnder(chart, box),
  ]);
  return [
    ...harbours.flatMap((harbour) => placesAt(harbour, towns)),
    ...anchorages.flatMap((anchorage) => placesOn(anchorage, towns)),
  ];
};

/**
 * Undefined if the id has no such form, if nothing lies there on the chart, or if chance put no
 * place there.
 */
export const chartPlaceOf = async (chart: SeaChart, id: string): Promise<PublicPlace | undefined> => {
  const towns = await chart.objects.towns();
  // Fifteen digits at most, because a Number holds all whole numbers of that length exactly; a
  // longer one could be rounded to another anchorage.
  const [, number] = /^anchorage-(\d{1,15})$/.exec(id) ?? [];
  if (number) {
    const anchorage = await anchorageOf(chart, Number(number));
    // The anchorage can exist and still not be a public place, as placesOn leaves some out; then
    // its list is empty and this gives undefined.
    return anchorage && placesOn(anchorage, towns)[0];
  }
  // The first four parts are the harbor's own id: harbour-3-5-17-fuel is looked up as
  // harbour-3-5-17.
  const harbour = await harbourOf(chart, id.split('-').slice(0, 4).join('-'));
  // Builds the harbor and its neighbours anew and picks the one with the full id, so a word that
  // BESIDE lacks, or a neighbour that this harbor doesn't have, finds nothing.
  return harbour && placesAt(harbour, towns).find(({ _id }) => _id === id);
};
