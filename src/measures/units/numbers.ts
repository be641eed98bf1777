/** The whole part of a decimal text, filled with zeros from the left. */
export const getIntegerPartAndPadLeft = (value: string, width: number): string =>
  (value.split('.')[0] ?? '').padStart(width, '0');

export const twoDecimalsToPercentage = (fraction: number): string => (fraction * 100).toFixed(0);

/** The value as a whole percentage of the reference. */
export const getPercantageDifference = (reference: number, value: number): number =>
  100 - Math.round(((reference - value) / reference) * 100);
