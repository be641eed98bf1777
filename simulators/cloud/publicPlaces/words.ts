/** People who have never lived. */
export const PEOPLE: readonly (readonly [firstName: string, lastName: string])[] = [
  ['Ingrid', 'Holm'],
  ['Jonas', 'Berg'],
  ['Maja', 'Lindqvist'],
  ['Oliver', 'Marsh'],
  ['Sofie', 'Dahl'],
  ['Tom', 'Keller'],
  ['Elin', 'Strand'],
  ['Marco', 'Riva'],
  ['Anna', 'Fjeld'],
  ['Peter', 'Vos'],
];

/**
 * Readers take the values by position: name, type, then length in metres. The types keep both the
 * list and its entries from being changed.
 */
export const BOATS: readonly (readonly [name: string, type: string, metres: number])[] = [
  ['Havsula', 'sailboat', 10.4],
  ['Second Wind', 'sailboat', 12.1],
  ['Terna', 'motorboat', 7.6],
  ['Blue Note', 'motorboat', 9.2],
  ['Morgenrøde', 'sailboat', 8.5],
];

/**
 * Text and stars stay together, so an invented review never praises a harbor with the stars of
 * another comment.
 */
interface Comment {
  /**
   * Some invented reviews leave the text out and keep the stars.
   */
  text: string;
  /**
   * Becomes the review's score unchanged, so it should stay a whole number from 1 to 5, as for
   * written reviews.
   */
  stars: number;
}

/** What people write of a harbor and what lies around it. */
export const HARBOUR_COMMENTS: readonly Comment[] = [
  { text: 'Friendly harbor master and clean showers. We stayed two nights longer than planned.', stars: 5 },
  { text: 'Good shelter, but come before three in July or you will lie three abreast.', stars: 4 },
  { text: 'Easy to find, easy to leave. Power on every second berth only.', stars: 3 },
  { text: 'Wash from the ferries all night. Fine for a lunch stop.', stars: 2 },
  { text: 'The bakery above the quay opens at seven. Enough said.', stars: 5 },
];

/**
 * Used for places of the category "Anchoring". The entry is the seed's remainder by the list's
 * length, so a longer list reshuffles existing reviews: seed 13676 takes entry 1 of five, but
 * would take entry 2 of six.
 */
export const ANCHORAGE_COMMENTS: readonly Comment[] = [
  { text: 'Holds well in sand. Woke up to seals around the boat.', stars: 5 },
  { text: 'Open to the south. We left when the wind turned at midnight.', stars: 3 },
  { text: 'Weed in the western half: look for the light patches before you drop the anchor.', stars: 4 },
  { text: 'Quiet on weekdays, a party on Saturdays.', stars: 3 },
  { text: 'Warm rocks, clear water and room for six boats.', stars: 5 },
];

/** The same as whoever wrote it in Norwegian, with what the guide makes of it in English. */
export const FOREIGN_COMMENTS = [
  { original: 'Fin havn med god plass.', translated: 'Nice harbor with plenty of room.', stars: 4 },
  { original: 'Godt ly for nordavind.', translated: 'Good shelter from northerly winds.', stars: 4 },
  { original: 'Litt trangt, men hyggelig.', translated: 'A little narrow, but pleasant.', stars: 3 },
] as const;
