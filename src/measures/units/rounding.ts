/** One decimal. An exact half goes up, toward plus infinity, as in every rounding to whole numbers here. */
export const roundValue = (value: number): number => Math.round(value * 10) / 10;

/** Small values keep one decimal, where it still means something. */
export const dynamicRoundValue = (value: number, limit = 100): number =>
  value < limit ? roundValue(value) : Math.round(value);

/** Two decimals of the exact stored value, an exact half away from zero: 1.005 lies below its name and gives 1. */
export const toFloat = (value: number | string): number => Number(Number(value).toFixed(2));

/** Two decimals, an exact half up. It differs from `toFloat` for negative halves. */
export const roundToHundredths = (value: number): number => Math.round(value * 100) / 100;
