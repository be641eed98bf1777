const MOST_NORTHERN = 89.999999;
const MOST_EASTERN = 179.999999;

const clamp = (degrees: number, farthest: number) => Math.max(-farthest, Math.min(farthest, degrees));

const NUMBER = String.raw`(-?\d[\d.,]*?)`;
/** Two numbers with a blank between them, and at most a comma: their own commas are decimal ones. */
const APART = new RegExp(`^${NUMBER},?\\s+${NUMBER}$`);
/** Degrees and minutes on one side of the comma. Read as one number, they would lead to a pole. */
const WITH_MINUTES = /\d\.?[\s-]+\.?\d/;

/** Whether a text can't be the name of anything, but may be a position in degrees. */
export const looksLikeCoordinates = (text: string) =>
  /^[\d\s.,-]*\d[\d\s.,-]*$/.test(text) && (APART.test(text.trim()) || !WITH_MINUTES.test(text));

/** Reads "59.5, 10.25" and what else people write: "59.5 10.25", "59,5 10,25". What is missing is NaN. */
export const readTypedPair = (text: string): [latitude: number, longitude: number] => {
  const apart = APART.exec(text.trim())?.slice(1);
  const [latitude = '', longitude = ''] =
    apart?.map((number) => number.replace(',', '.')) ?? text.replaceAll(/\s/g, '').split(',');
  return [
    clamp(Number.parseFloat(latitude), MOST_NORTHERN),
    clamp(Number.parseFloat(longitude), MOST_EASTERN),
  ];
};
