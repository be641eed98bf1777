import { readNumber } from '@/measures/readable';

const decimalsOf = (value: number) => String(value).split('.')[1]?.length ?? 0;

/**
 * The number at the start of the text, moved by a step; no number counts as 0. The result has no more decimals than
 * the two, since nobody steers by 0.30000000000000004 knots.
 */
export const steppedValue = (text: string, step: number, negative: boolean) => {
  const value = readNumber(text) || 0;
  const moved = Number((value + step).toFixed(Math.max(decimalsOf(value), decimalsOf(step))));
  return String(negative ? moved : Math.max(0, moved));
};
