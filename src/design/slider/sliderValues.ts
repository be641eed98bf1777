export interface SliderRange {
  min: number;
  max: number;
  /** The distance between the values that can be chosen. Without one, all of them can. */
  step?: number;
}

/** A lone value stands for one thumb, a list for one each. */
export const toValues = (value: number | readonly number[]) =>
  typeof value === 'number' ? [value] : [...value];

export const areSame = (some: readonly number[], others: readonly number[]) =>
  some.length === others.length && some.every((value, index) => value === others[index]);

const clamp = (value: number, least: number, most: number) => Math.min(most, Math.max(least, value));

/** Where a value lies between the two ends, from 0 to 1. */
export const ratioOf = (value: number, { min, max }: SliderRange) =>
  clamp((value - min) / (max - min) || 0, 0, 1);

/** The value that can be chosen and lies nearest. */
const nearestValue = (value: number, { min, max, step = 0 }: SliderRange) => {
  const within = clamp(value, min, max);
  if (step <= 0) return within;
  const steps = Math.min(Math.round((within - min) / step), Math.floor((max - min) / step + 1e-6));
  // 3 × 0.1 is not 0.3 to a computer, but it is to whoever reads the value.
  return Number((min + steps * step).toFixed(6));
};

/** The values after one thumb has moved. Thumbs don't pass each other. */
export const moveThumb = (values: readonly number[], index: number, value: number, range: SliderRange) =>
  values.map((own, at) =>
    at === index
      ? clamp(nearestValue(value, range), values[index - 1] ?? range.min, values[index + 1] ?? range.max)
      : own,
  );

/** The thumb that a finger at this place means. Of two that lie on each other, it is the one that has room to go there. */
export const nearestThumb = ([first = 0, second]: readonly number[], place: number) => {
  if (second === undefined) return 0;
  if (first === second) return place > first || first === 0 ? 1 : 0;
  return Math.abs(place - first) <= Math.abs(place - second) ? 0 : 1;
};

/** The filled part of the track, as two places from 0 to 1. */
export const filledPart = (places: readonly number[], zero?: number): [from: number, to: number] => {
  const [first = 0, second] = places;
  if (second !== undefined) return [first, second];
  return zero === undefined ? [0, first] : [Math.min(zero, first), Math.max(zero, first)];
};

/** Where the marks of a range around zero stand. */
export const zeroPoint = ({ min, max }: SliderRange) => Math.abs(min) / (Math.abs(min) + Math.abs(max)) || 0;
