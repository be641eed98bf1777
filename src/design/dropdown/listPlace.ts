export const DROPDOWN_ITEM_HEIGHT = 60;

/** The ring of the keyboard's focus, which the neighbours would cover outside a row. */
export const RING_INSIDE = { outlineOffset: -4 };

/** Inside the list, above the first row and below the last. */
export const LIST_PADDING = 8;

/** Four rows fit; of more, the next one looks in, so that one sees that there are more. */
const MOST_ROWS = 4;
const MOST_HEIGHT = 286;

export const maxListHeight = (rows: number) =>
  rows > MOST_ROWS ? MOST_HEIGHT : rows * DROPDOWN_ITEM_HEIGHT + 2 * LIST_PADDING;
