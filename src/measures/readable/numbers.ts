/** A number as somebody has typed it: most languages write a comma before the decimals. NaN for an empty field. */
export const readNumber = (text: string): number => Number.parseFloat(text.replace(',', '.'));

/** A whole number stays plain unless forced; any other gets exactly so many decimals. Nothing for what is no number. */
export const formatNumber = (value: unknown, decimals = 1, isForced = false): string | undefined => {
  if (typeof value !== 'number' || !Number.isFinite(value)) {
    return undefined;
  }
  return Number.isInteger(value) && !isForced ? String(value) : value.toFixed(decimals);
};

/** An exact half goes up. */
export const roundTo = (value: number, decimals: number): number => {
  const scale = 10 ** decimals;
  return Math.round(value * scale) / scale;
};
