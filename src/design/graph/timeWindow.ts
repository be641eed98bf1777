/** A stretch of time, in milliseconds since 1970. */
export interface TimeWindow {
  from: number;
  to: number;
}

export const lengthOf = ({ from, to }: TimeWindow) => to - from;

/** What lasted no time gets some around it, to be drawn in. */
export const withLength = (window: TimeWindow, least: number): TimeWindow =>
  lengthOf(window) > 0 ? window : { from: window.from - least / 2, to: window.to + least / 2 };

/** The middle of the window. Callers show what was measured then. */
export const cursorOf = ({ from, to }: TimeWindow) => (from + to) / 2;

const within = (value: number, least: number, most: number) => Math.max(least, Math.min(most, value));

/** Moves the window by some milliseconds, as far as the cursor may go. */
export const moveWindow = (window: TimeWindow, reach: TimeWindow, by: number): TimeWindow => {
  const cursor = cursorOf(window);
  // Whole steps keep the length the same to the last digit, so that only what moves is drawn anew.
  const step = Math.round(within(cursor + by, reach.from, reach.to) - cursor);
  return { from: window.from + step, to: window.to + step };
};

/** Shows more of it for a scale above 1, and less below. The cursor stays where it is. */
export const scaleWindow = (
  window: TimeWindow,
  reach: TimeWindow,
  scale: number,
  smallest: number,
): TimeWindow => {
  const cursor = cursorOf(window);
  const largest = Math.max(smallest, lengthOf(reach), lengthOf(window));
  const half = Math.round(within(lengthOf(window) / scale, smallest, largest) / 2);
  return { from: cursor - half, to: cursor + half };
};
