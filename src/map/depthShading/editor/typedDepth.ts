/** Whole and never negative. A sign that is no digit goes as soon as it is typed. */
export const typedDepth = (text: string): number => {
  const digits = /^\d+$/.test(text) ? text : text.slice(0, -1);
  return Math.max(0, Number.parseInt(digits, 10) || 0);
};
