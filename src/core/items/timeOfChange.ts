/** Milliseconds. Chartplotters tell and compare times by whole seconds. */
const CLEARLY_LATER = 1000;

/**
 * When a user changes what has the given time. A change is always later than what it changes, also where that came from a
 * device whose clock is ahead: else it would be undone by whoever compares the two.
 */
export const timeOfChange = (before?: string): string => {
  const earliest = (Date.parse(before ?? '') || 0) + CLEARLY_LATER;
  return new Date(Math.max(earliest, Date.now())).toISOString();
};
