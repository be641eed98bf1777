import { getStoredLineLength } from './distance';
import type { Coordinates } from './position';

/** A route or track as it is stored. Of a long track the store has the line of the chart alone, and how long all of it is. */
export interface StoredLine {
  geometry?: { coordinates: readonly Coordinates[] } | null;
  line?: readonly Coordinates[];
  /** Kilometres. */
  length?: number;
}

/** Where it leads, as exactly as the chart shows it. */
export const lineOf = ({ line, geometry }: StoredLine): readonly Coordinates[] | undefined =>
  line ?? geometry?.coordinates;

/** Kilometres. */
export const lengthOf = ({ line, length = 0, geometry }: StoredLine): number =>
  line ? length : getStoredLineLength(geometry?.coordinates ?? []);
