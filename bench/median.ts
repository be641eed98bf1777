/**
 * Sorts the given array in place; takes the upper middle of an even count, and 0 for an empty
 * array.
 */
export const median = (times: number[]) => times.sort((a, b) => a - b)[Math.floor(times.length / 2)] ?? 0;
