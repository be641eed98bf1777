/** More years than Hermes keeps: one that it has already pushes nothing out. */
const [FIRST_YEAR, LAST_YEAR] = [1970, 2030];

/**
 * Has phones look up their time zone anew. Hermes keeps the offsets of 32 stretches of time, and React Native never tells it
 * that a boat has come to another zone: asking for those of many years pushes all of them out. Takes less than a
 * millisecond.
 */
export const forgetTimeZone = () => {
  for (let year = FIRST_YEAR; year < LAST_YEAR; year += 1) {
    new Date(Date.UTC(year, 0)).getTimezoneOffset();
  }
};
