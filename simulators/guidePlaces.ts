/*
 * Makes up what a cruising guide tells of harbours and anchorages: comments, ratings, photos and
 * facts. `port` and `mooring` bring both sources into the form of a `GuidePlace`, from which
 * `summary` builds the short answer and `whole` the long one. What is invented is drawn from a
 * place's id and a purpose number, so nothing has to be stored for the two answers to agree on a
 * place.
 */
import { chance } from './chart/geometry/chance';
import type { LngLat } from './chart/geometry/world';
import type { Harbour } from './cloud/harbours';
import type { Anchorage } from './cloud/publicPlaces/anchorages';
import { guideIdOf } from './cloud/publicPlaces/guideIds';
import {
  ANCHORAGE_COMMENTS,
  BOATS,
  FOREIGN_COMMENTS,
  HARBOUR_COMMENTS,
  PEOPLE,
} from './cloud/publicPlaces/words';
import type { Call } from './http/routes';
import { pictureName } from './pictures/pictures';

export interface GuidePlace {
  id: number;
  kind: 'port' | 'mooring';
  name: string;
  position: LngLat;
}

/** With short numbers, for whoever asks by hand. */
export const BY_HAND: GuidePlace[] = [
  { id: 101, kind: 'port', name: 'Holmestrand guest harbor', position: [10.3163, 59.4898] },
  { id: 201, kind: 'mooring', name: 'Mulodden', position: [10.43, 59.47] },
];

export const port = (harbour: Harbour): GuidePlace => ({
  id: guideIdOf(harbour),
  kind: 'port',
  name: harbour.name,
  position: harbour.geometry.coordinates,
});
export const mooring = ({ number, name, position }: Anchorage): GuidePlace => ({
  id: number,
  kind: 'mooring',
  name,
  position,
});

const EQUIPMENT = [
  ['water', 'Water'],
  ['electricity', 'Electricity'],
  ['showers', 'Showers'],
  ['fuel', 'Fuel'],
  ['wifi', 'Wi-Fi'],
  ['laundry', 'Laundry'],
] as const;
const SEABEDS = ['sand', 'mud', 'algae', 'rock'];
const FLAGS = [
  'hasBeach',
  'hasDock',
  'hasElectricity',
  'hasGuestBuoy',
  'hasHawser',
  'hasMooringBuoy',
  'hasPontoon',
  'hasShops',
  'hasWaterSource',
];
const DAY = 24 * 60 * 60_000;

/** A place's own chance: the same on every run. */
const dice =
  ({ id }: GuidePlace) =>
  (purpose: number) =>
    chance(id % 1_000_003, purpose, 80);

/**
 * The numbers given to `roll` keep the draws apart: 1 is for the count and 10 upwards for the
 * single comments. A number used twice for one place would tie two facts together.
 */
const commentsOn = (place: GuidePlace) => {
  const roll = dice(place);
  const own = place.kind === 'port' ? HARBOUR_COMMENTS : ANCHORAGE_COMMENTS;
  // A roll of 0.5 gives three comments, and one below a sixth gives none.
  return Array.from({ length: Math.floor(6 * roll(1)) }, (_, index) => {
    // One number picks the author, the boat, the English text and the age in days. The age counts
    // back from a fixed day, not from now, so that the dates stay the same too.
    const turn = Math.floor(1000 * roll(10 + index));
    const [firstName, lastName] = PEOPLE[turn % PEOPLE.length] ?? [];
    const [name, type, length] = BOATS[turn % BOATS.length] ?? [];
    // A turn that divides by three takes a foreign text by the comment's index; turn 300 does,
    // turn 301 stays English.
    const foreign = turn % 3 === 0 ? FOREIGN_COMMENTS[index % FOREIGN_COMMENTS.length] : undefined;
    const english = own[turn % own.length];
    return {
      author: { firstName, lastName, boat: { name, type, length } },
      message: foreign
        ? { original: foreign.original, translated: foreign.translated, originalLanguage: 'no' }
        : { original: english?.text, originalLanguage: 'en' },
      note: foreign?.stars ?? english?.stars,
      updatedAt: new Date(Date.UTC(2026, 8, 30) - turn * DAY).toISOString(),
    };
  });
};

/**
 * Kept to one decimal: a roll of 0.5 makes 3.75, which is rounded to 3.8.
 */
const ratingOf = (place: GuidePlace) => Math.round(10 * (2.5 + 2.5 * dice(place)(2))) / 10;

const photosOf = (place: GuidePlace, { url }: Call) =>
  Array.from({ length: 1 + Math.floor(4 * dice(place)(3)) }, (_, index) => {
    // Consecutive numbers from the place's id give its photos different names, and the same ones
    // at each call.
    const name = pictureName(place.kind === 'port' ? 'harbour' : 'bay', (place.id % 1_000_003) + index);
    return { id: index + 1, url: `${url.origin}/cruising-guide/photos/${name}` };
  });

/** What a search tells of a place. */
export const summary = (place: GuidePlace, call: Call) => {
  const { id, kind, name, position } = place;
  const [longitude, latitude] = position;
  // The first photo here is also the first in `whole`, because both come from the same draws.
  const [media] = photosOf(place, call);
  return {
    id,
    kind,
    name,
    coordinate: { longitude, latitude },
    rating: ratingOf(place),
    counts: { comments: commentsOn(place).length },
    media,
  };
};

/**
 * The second argument is split into its letters: 'NS' gives N from zero upwards and S below.
 * Rounding to whole seconds comes first so that it carries over: 59.99999 becomes 60°0'0" and not
 * 59°59'60".
 */
const angle = (degrees: number, [positive = '', negative = '']: string) => {
  const seconds = Math.round(Math.abs(degrees) * 3600);
  const parts = [`${Math.floor(seconds / 3600)}°`, `${Math.floor(seconds / 60) % 60}'`, `${seconds % 60}"`];
  return parts.join('') + (degrees < 0 ? negative : positive);
};

const portFacts = (place: GuidePlace) => {
  const roll = dice(place);
  // Rolls of 0.5 would give 100 berths, a draft of 4 and a length of 17.
  return {
    rating: { general: ratingOf(place) },
    placeNumber: 10 * Math.floor(20 * roll(20)),
    maxDraft: 2 + Math.floor(4 * roll(21)),
    maxLength: 10 + Math.floor(15 * roll(22)),
    vhf: roll(23) < 0.7 ? 16 : undefined,
    phone: roll(24) < 0.8 ? `+00 555 ${String(place.id % 1_000_003).padStart(6, '0')}` : undefined,
    equipments: EQUIPMENT.map(([key, name], index) => ({ key, name, isAvailable: roll(30 + index) < 0.6 })),
  };
};

/**
 * Flags and seabeds are drawn by their index, so a change in the order of those lists changes the
 * facts of existing places.
 */
const mooringFacts = (place: GuidePlace) => {
  const roll = dice(place);
  return {
    rating: ratingOf(place),
    seabeds: SEABEDS.filter((_, index) => roll(40 + index) < 0.4),
    ...Object.fromEntries(FLAGS.map((flag, index) => [flag, roll(50 + index) < 0.25])),
  };
};

export const whole = (place: GuidePlace, call: Call) => {
  // `coordinate` is taken out because an old entry must not have it, and `media` because the full
  // list of photos replaces it.
  const { coordinate, counts, media: _inSearches, ...common } = summary(place, call);
  const { longitude, latitude } = coordinate;
  // The oldest entries of the guide have their position only as people write it.
  const isOld = place.kind === 'mooring' && dice(place)(4) < 0.15;
  // The facts are spread last on purpose: a port's `rating` object replaces the plain number that
  // came from `summary`.
  return {
    ...common,
    ...(isOld ? { dms: `${angle(latitude, 'NS')} ${angle(longitude, 'EW')}` } : { coordinate }),
    counts,
    medias: photosOf(place, call),
    comments: commentsOn(place),
    ...(place.kind === 'port' ? portFacts(place) : mooringFacts(place)),
  };
};
