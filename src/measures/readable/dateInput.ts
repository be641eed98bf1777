import { isDateValid } from '../time/dates';

/** A date, an ISO-8601 text or milliseconds since 1970. */
export type DateInput = Date | string | number | null | undefined;

const DAY_ALONE = /^\d{4}-\d\d-\d\d$/;

/** A day without a time means that day where the reader is; the language itself would take it in UTC. */
const parse = (text: string) => new Date(DAY_ALONE.test(text) ? `${text}T00:00` : text);

/** Nothing when the input names no moment. */
export const readDate = (input: DateInput): Date | undefined => {
  const date = typeof input === 'string' ? parse(input) : new Date(input ?? Number.NaN);
  return isDateValid(date) ? date : undefined;
};
