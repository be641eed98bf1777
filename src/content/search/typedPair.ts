const MOST_NORTHERN = 89.999999;
const MOST_EASTERN = 179.999999;

const clamp = (degrees: number, farthest: number) => Math.max(-farthest, Math.min(farthest, degrees));

/** Whether a text can't be the name of anything, but may be a position. */
export const looksLikeCoordinates = (text: string) => /^[\d\s.,-]*\d[\d\s.,-]*$/.test(text);

/** Reads "59.5, 10.25". What is missing is NaN. */
export const readTypedPair = (text: string): [latitude: number, longitude: number] => {
  const [latitude = '', longitude = ''] = text.replaceAll(/\s/g, '').split(',');
  return [
    clamp(Number.parseFloat(latitude), MOST_NORTHERN),
    clamp(Number.parseFloat(longitude), MOST_EASTERN),
  ];
};
