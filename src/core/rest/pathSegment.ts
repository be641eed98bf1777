/** Legal in one segment of a path, beside letters and digits; everything else would lead to another address. */
const LEGAL = /%(?:21|24|26|27|28|29|2A|2B|2C|3A|3B|3D|40)/g;

/** Outside text as one segment of a path. */
export const pathSegment = (text: string) => {
  if (['', '.', '..'].includes(text)) {
    throw new Error(`"${text}" names nothing in an address`);
  }
  return encodeURIComponent(text).replace(LEGAL, decodeURIComponent);
};
