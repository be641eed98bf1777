import { ONE_DAY_IN_MILLISECONDS } from '@/measures/time';
import type { SearchResultFeature, SearchType } from './searchResult';

/** A younger answer is used without asking again. Towns and harbors stay where they are. */
export const SEARCH_CACHE_TTL = ONE_DAY_IN_MILLISECONDS;

/** As many answers are kept. They are written to the disk together. */
const ANSWERS_KEPT = 200;

/** What the geocoder answered, and when it was asked. */
export interface GeocoderCacheEntry {
  query: { text: string };
  features: SearchResultFeature[];
  /** ISO-8601. */
  timeStamp: string;
  searchType: SearchType;
}

/** The answers by the key of the position around which was searched, the newest last. */
export type GeocoderCache = Record<string, GeocoderCacheEntry[]>;

/** Without the oldest answers, if there are too many. */
const withinBounds = (cache: GeocoderCache): GeocoderCache => {
  const times = Object.values(cache).flatMap((answers) => answers.map(({ timeStamp }) => timeStamp));
  const oldest = times.sort().at(-ANSWERS_KEPT) ?? '';
  return times.length <= ANSWERS_KEPT
    ? cache
    : Object.fromEntries(
        Object.entries(cache)
          .map(([key, answers]) => [key, answers.filter(({ timeStamp }) => timeStamp >= oldest)] as const)
          .filter(([, answers]) => answers.length > 0),
      );
};

/** Puts an answer in the place of an older one to the same text. */
export const withAnswer = (cache: GeocoderCache, key: string, answer: GeocoderCacheEntry): GeocoderCache => {
  const others = (cache[key] ?? []).filter(({ query }) => query.text !== answer.query.text);
  return withinBounds({ ...cache, [key]: [...others, answer] });
};

export const findAnswer = (answers: readonly GeocoderCacheEntry[] = [], text: string) =>
  answers.find(({ query }) => query.text === text);

/**
 * What the geocoder knows of a text. While somebody types, the answer is always one letter late: until it comes,
 * what was found for the beginning of the text and still fits stays where it is.
 */
export const getFoundPlaces = (
  answers: readonly GeocoderCacheEntry[] = [],
  text: string,
): SearchResultFeature[] => {
  const answer = findAnswer(answers, text);
  if (answer) {
    return answer.features;
  }
  const [closest] = answers
    .filter(({ query }) => query.text && text.startsWith(query.text))
    .sort((one, other) => other.query.text.length - one.query.text.length);
  const wanted = text.toLowerCase();
  return closest?.features.filter(({ properties }) => properties.name?.toLowerCase().includes(wanted)) ?? [];
};
