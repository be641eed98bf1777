/** What a place without photos may be shown by. */
const GROUPS = [
  'anchoring',
  'beach',
  'business',
  'camping',
  'cafe',
  'diving',
  'fishing',
  'fuel',
  'hotel',
  'marina',
  'sight',
] as const;
type PlaceholderGroup = (typeof GROUPS)[number];

/** Of each group: the same place in the light of the morning, of noon and of the evening. */
const PICTURES = 3;

/** Takes a category's id in lower case. */
export const mapCategoriesToPlaceholders = (category: string): PlaceholderGroup => {
  const alike: Partial<Record<string, PlaceholderGroup>> = { mooring: 'anchoring', restaurant: 'cafe' };
  return alike[category] ?? GROUPS.find((group) => group === category) ?? 'marina';
};

export const getImageSuffix = () => 1 + Math.floor(PICTURES * Math.random());

/**
 * Names the picture that stands in for the photos of a place. `remember` keeps the choice, so that the place looks the
 * same in every list.
 */
export const getPlaceholder = (
  category: string | undefined,
  placeId: string,
  imageCache: Partial<Record<string, string>>,
  remember: (placeId: string, picture: string) => void,
): string => {
  const known = imageCache[placeId];
  if (known) {
    return known;
  }
  const picture = `${mapCategoriesToPlaceholders((category ?? '').toLowerCase())}-${getImageSuffix()}`;
  remember(placeId, picture);
  return picture;
};
