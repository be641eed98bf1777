/** Milliseconds. Chartplotters tell and compare times by whole seconds. */
const CLEARLY_LATER = 1000;
const HOUR = 3_600_000;

/**
 * When a user changes what has the given times. A change is always later than what it changes, also where that came from a
 * device whose clock is ahead: else it would be undone by whoever compares the two.
 */
export const timeOfChange = (...before: (string | undefined)[]): string => {
  const latest = Math.max(...before.map((time) => Date.parse(time ?? '') || 0));
  const ahead = latest - Date.now();
  // Two phones may change what is ahead, neither knowing of the other. The later change gets the later part of a second.
  const part = ahead > 0 ? (CLEARLY_LATER * HOUR) / (HOUR + ahead) : 0;
  return new Date(Math.max(latest + CLEARLY_LATER + part, Date.now())).toISOString();
};
