import { chance } from '../../chart/geometry/chance';
import type { Harbour } from '../harbours';

// The partner numbers its places. From the number of a port follows the id that the harbor has with us.
const TOWNS = 1e8;
const ROWS = 1000;

const numbersOf = (id: string) => id.split('-').slice(1).map(Number);

export const guideIdOf = ({ _id }: Pick<Harbour, '_id'>): number => {
  const [column = 0, row = 0, town = 0] = numbersOf(_id);
  return (column * ROWS + row) * TOWNS + town;
};

export const harbourIdOf = (guideId: number): string => {
  const cell = Math.floor(guideId / TOWNS);
  return `harbour-${Math.floor(cell / ROWS)}-${cell % ROWS}-${guideId % TOWNS}`;
};

/** The partner knows two harbors out of three. */
export const isInGuide = ({ _id }: Pick<Harbour, '_id'>): boolean => {
  const [column = 0, row = 0, town = 0] = numbersOf(_id);
  return chance(column + row, town, 65) < 0.66;
};
