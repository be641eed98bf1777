import type { Place } from '../touch/measurePlace';

export type PanelSide = 'bottom' | 'top';

/** Kept free at the edges of the window. */
export const EDGE = 8;

/** A panel that scrolls is of use from this height on. */
const LEAST_HEIGHT = 180;

/** The side that was asked for, unless there is hardly any room and more of it on the other one. */
export const panelSide = (
  asked: PanelSide,
  { y, height }: Place,
  wanted: number,
  windowHeight: number,
): PanelSide => {
  const room = { top: y, bottom: windowHeight - y - height };
  const other = asked === 'top' ? 'bottom' : 'top';
  return room[asked] < Math.min(wanted, LEAST_HEIGHT) && room[other] > room[asked] ? other : asked;
};

/** Begins where the anchor begins, or ends where it ends if there is no room for that. */
export const panelLeft = ({ x, width }: Place, panelWidth: number, windowWidth: number) => {
  const last = windowWidth - EDGE - panelWidth;
  return Math.max(EDGE, x <= last ? x : Math.min(last, x + width - panelWidth));
};

/**
 * Where a menu begins: below its anchor or above it, wherever all of it has room, or else over the anchor. Its last
 * entry may be the one that is looked for.
 */
export const menuTop = ({ y, height }: Place, wanted: number, highest: number, lowest: number) => {
  const [below, above] = [y + height, y - wanted];
  if (below + wanted <= lowest) {
    return below;
  }
  return above >= highest ? above : Math.max(highest, lowest - wanted);
};
