import { refuse } from '../http/refusal';

/** The last hour that a run of the forecast reaches, and the hours between its steps. */
const LAST_HOUR = 120;
const STEP = 3;

/** The moment that an hour of a run stands for. A run is named by its day and hour: 20240315wind06. */
export const momentOf = (run: string | null, hour: string | null): number => {
  const [, year, month, day, start] = /^(\d{4})(\d\d)(\d\d)wind(00|06|12|18)$/.exec(run ?? '') ?? [];
  const hours = /^\d{1,3}$/.test(hour ?? '') ? Number(hour) : Number.NaN;
  const isStep = hours <= LAST_HOUR && hours % STEP === 0;
  return start && isStep
    ? Date.UTC(Number(year), Number(month) - 1, Number(day), Number(start) + hours)
    : refuse('NOT_FOUND');
};
