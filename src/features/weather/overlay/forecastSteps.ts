import { formatDateToYYYYMMDD, hours, ONE_DAY_IN_MILLISECONDS } from '@/measures/time';

export const WEATHER_OVERLAY = {
  /** Hours that are forecast from the start of a run. */
  MAX_WEATHER_FORECAST_HOUR: 120,
  WEATHER_FORECAST_HOUR_STEP: 3,
} as const;
/** The place of the last step. */
export const COUNT_OF_WEATHER_OVERLAYS = 40;

/** A forecast begins at these hours of a day, and can be had from later ones on; all by UTC. */
const RUNS: [readyFrom: number, startHour: string, daysAgo: number][] = [
  [20, '12', 0],
  [14, '06', 0],
  [8, '00', 0],
  [2, '18', 1],
  [0, '12', 1],
];

export interface Timing {
  /** Milliseconds since 1970. */
  time: number;
  /** Hours since the start of the run. */
  timeIndex: number;
}

export interface ForecastRun {
  timings: Timing[];
  /** As "06". */
  startHour: string;
  /** As "20240315". */
  startTime: string;
}

export const getStartTimeUTC = (day: string, hour: string) =>
  Date.UTC(Number(day.slice(0, 4)), Number(day.slice(4, 6)) - 1, Number(day.slice(6, 8)), Number(hour));

/** The name under which the service keeps a run. */
export const nameOfRun = ({ startTime, startHour }: Pick<ForecastRun, 'startTime' | 'startHour'>) =>
  `${startTime}wind${startHour}`;

/** The newest run that can be had, with its steps. */
export const getWeatherOverlayTimings = (): ForecastRun => {
  const now = Date.now();
  const hour = new Date(now).getUTCHours();
  const [, startHour, daysAgo] = RUNS.find(([readyFrom]) => hour >= readyFrom) ?? [0, '12', 1];
  const startTime = formatDateToYYYYMMDD(now - daysAgo * ONE_DAY_IN_MILLISECONDS);
  const start = getStartTimeUTC(startTime, startHour);
  const timings = Array.from({ length: COUNT_OF_WEATHER_OVERLAYS + 1 }, (_, place) => {
    const timeIndex = place * WEATHER_OVERLAY.WEATHER_FORECAST_HOUR_STEP;
    return { time: start + hours(timeIndex), timeIndex };
  });
  return { timings, startHour, startTime };
};

const STEP = hours(WEATHER_OVERLAY.WEATHER_FORECAST_HOUR_STEP);

export const isInStep = (time: number, stepTime: number) => time >= stepTime && time < stepTime + STEP;

/** The step of a time and the one before it, on which it fades in. Whoever looks back sees the first. */
export const showWeatherOverlayByTiming = (time: number, stepTime: number, place: number, show: boolean) =>
  show &&
  (isInStep(time, stepTime) ||
    (isInStep(time, stepTime + STEP) && place !== COUNT_OF_WEATHER_OVERLAYS) ||
    (time < Date.now() && place === 0));

/** The time lies beyond the forecast. */
export const shouldShowNoDataWarning = (timings: readonly Timing[], time: number) =>
  time > (timings.at(-1)?.time ?? Number.POSITIVE_INFINITY) + hours(1);
