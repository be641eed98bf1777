/** A field in the window, in points. */
export interface Anchor {
  x: number;
  y: number;
  width: number;
  height: number;
}

export type ListSide = 'bottom' | 'top';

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

/** A list that scrolls is of use from this height on. */
const LEAST_HEIGHT = 3 * DROPDOWN_ITEM_HEIGHT;

/** The side that was asked for, unless there is hardly any room and more of it on the other one. */
export const listSide = (
  asked: ListSide,
  { y, height }: Anchor,
  wanted: number,
  windowHeight: number,
): ListSide => {
  const room = { top: y, bottom: windowHeight - y - height };
  const other = asked === 'top' ? 'bottom' : 'top';
  return room[asked] < Math.min(wanted, LEAST_HEIGHT) && room[other] > room[asked] ? other : asked;
};
