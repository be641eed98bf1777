import { listOf, recordOf, type Shape, text } from '@/core/shapes';
import type { TextLookup } from '@/i18n/texts';
import { getDayOfWeek } from '@/measures/readable';
import { parseYYYYMMDD } from '@/measures/time';
import {
  convertTime12to24,
  type DistanceUnit,
  getConvertedHeight,
  groupByKey,
  replaceTimeWithDay,
} from '@/measures/units';
import type { ForecastRecord } from './forecastRecord';

/** The waves of six hours. Texts are as the service sends them. */
export interface WaveSlot {
  /** As "06 - 12". */
  time: string;
  /** Of the air, °C. */
  temperature: string;
  /** °C; not known everywhere. */
  waterTemperature?: string;
  /** Metres: the height that people at sea would name. */
  sigHeight: string;
  /** Metres. */
  swellHeight: string;
  /** Degrees from which it comes. */
  swellDirection: number | null;
  /** Seconds. */
  swellPeriod: string;
}

interface WaveDay {
  /** As "2024-03-15". */
  date: string;
  interval: WaveSlot[];
}

interface TideEvent {
  /** On the clocks there, as "2024-03-15 13:07". */
  dateTime: string;
  /** As "13:07". */
  time: string;
  /** "HIGH" or "LOW". */
  type: string;
  /** Metres. */
  height: number;
}
export type NamedTideEvent = TideEvent & { day: string };

/** Waves and tides at a place. */
export interface MarineRecord extends ForecastRecord {
  /** Longitude and latitude of the place that the service knows. */
  nearestArea: [longitude: string, latitude: string] | null;
  waves: WaveDay[];
  tides: TideEvent[];
}

interface TideAnswer {
  tideDateTime: string;
  tideTime: string;
  tide_type: string;
  tideHeight_mt: string;
}

interface WaveAnswer {
  time: string;
  tempC: string;
  sigHeight_m: string;
  swellHeight_m: string;
  swellDir?: string;
  waterTemp_C?: string;
  swellPeriod_secs: string;
}

export interface MarineAnswer {
  data?: {
    nearest_area?: { latitude: string; longitude: string }[];
    weather?: { date: string; hourly?: WaveAnswer[]; tides?: { tide_data?: TideAnswer[] }[] }[];
  };
}

/** A number as a text, as the service writes it. */
const amount: Shape = (value) => {
  const written = typeof value === 'number' ? String(value) : value;
  return typeof written === 'string' && written.trim() && Number.isFinite(Number(written))
    ? written
    : undefined;
};
const STEP = {
  time: amount,
  tempC: amount,
  sigHeight_m: amount,
  swellHeight_m: amount,
  swellPeriod_secs: amount,
};
const TIDE = { tideDateTime: text, tideTime: text, tide_type: text, tideHeight_mt: amount };
const DAY = recordOf(
  {
    date: text,
    hourly: listOf(recordOf({ ...STEP, swellDir: amount, waterTemp_C: amount }, ...Object.keys(STEP))),
    tides: listOf(recordOf({ tide_data: listOf(recordOf(TIDE, ...Object.keys(TIDE))) })),
  },
  'date',
);
const PLACE = recordOf({ latitude: amount, longitude: amount });
const ANSWER = recordOf({ data: recordOf({ nearest_area: listOf(PLACE), weather: listOf(DAY) }) });

const PERIODS: Partial<Record<string, string>> = { 0: '00 - 06', 600: '06 - 12', 1200: '12 - 18' };
export const getWavesTime = (time: string) => PERIODS[time] ?? '18 - 24';

export const parseToNumber = (value: unknown): number | null => {
  const number = typeof value === 'string' || typeof value === 'number' ? Number(value) : Number.NaN;
  return Number.isFinite(number) ? number : null;
};

export const composeTides = (event: TideAnswer): TideEvent => ({
  dateTime: event.tideDateTime,
  time: convertTime12to24(event.tideTime),
  type: event.tide_type,
  height: Number.parseFloat(event.tideHeight_mt),
});

const composeWaves = (step: WaveAnswer): WaveSlot => ({
  time: getWavesTime(step.time),
  temperature: step.tempC,
  waterTemperature: step.waterTemp_C || undefined,
  sigHeight: step.sigHeight_m,
  swellHeight: step.swellHeight_m,
  swellDirection: parseToNumber(step.swellDir || undefined),
  swellPeriod: step.swellPeriod_secs,
});

const getNearestArea = ({ data }: MarineAnswer): MarineRecord['nearestArea'] => {
  const { longitude, latitude } = data?.nearest_area?.[0] ?? {};
  return longitude && latitude ? [longitude, latitude] : null;
};

/**
 * Of an answer without weather, as places inland have it, only the place remains. A step or a tide that lacks something is
 * left out.
 */
export const parseWeatherWorldOnline = (
  given: MarineAnswer,
  key: string,
  timestamp: string,
): MarineRecord => {
  const answer = ANSWER(given) ?? {};
  const days = answer.data?.weather ?? [];
  return {
    key,
    timestamp,
    nearestArea: getNearestArea(answer),
    waves: days.map(({ date, hourly = [] }) => ({ date, interval: hourly.map(composeWaves) })),
    tides: days.flatMap(({ tides }) => (tides?.[0]?.tide_data ?? []).map(composeTides)),
  };
};

export const getStationLocation = (record?: MarineRecord | null) => record?.nearestArea ?? null;

/** A date alone would be read as midnight in UTC, which is yesterday in the west. */
const midnightOf = (date: string) => {
  const [year = Number.NaN, month = Number.NaN, day = Number.NaN] = date.match(/\d+/g)?.map(Number) ?? [];
  return new Date(year, month - 1, day);
};
const weekdayOf = (date: string, texts: TextLookup) => getDayOfWeek(midnightOf(date).getDay(), texts);

/** What is left of a stored forecast from a day on, given as its midnight. A sample is from long ago, and shown whole. */
export const leaveOutPastDays = (record: MarineRecord | null, today: number): MarineRecord | null => {
  if (!record || record.isMock) return record;
  const isLeft = (date: string) => midnightOf(date).getTime() >= today;
  return {
    ...record,
    waves: record.waves.filter(({ date }) => isLeft(date)),
    tides: record.tides.filter(({ dateTime }) => isLeft(dateTime)),
  };
};

/** The waves of the six hours in which a moment lies, by the clock of this phone. */
export const findWaves = (days: readonly WaveDay[], moment: Date): WaveSlot | undefined => {
  const today = new Date(moment).setHours(0, 0, 0, 0);
  const hours = getWavesTime(String(600 * Math.floor(moment.getHours() / 6)));
  return days
    .find(({ date }) => midnightOf(date).getTime() === today)
    ?.interval.find(({ time }) => time === hours);
};

/** The tides of each day, by its name. */
export const appendDayNameToTides = (
  record: MarineRecord | null | undefined,
  texts: TextLookup,
): NamedTideEvent[][] | null =>
  record?.tides
    ? [
        ...groupByKey(
          record.tides.map((event) => ({ ...event, day: weekdayOf(event.dateTime, texts) })),
          'day',
        ).values(),
      ]
    : null;

export const appendDayNameToWaves = (record: MarineRecord | null | undefined, texts: TextLookup) =>
  record?.waves ? record.waves.map((day) => ({ ...day, day: weekdayOf(day.date, texts) })) : null;

/** The tides of a day, from the last one before it to the first one after it. */
export const getChartDataForTides = (
  days: readonly NamedTideEvent[][],
  index: number,
  unit: DistanceUnit,
): NamedTideEvent[] => {
  const events = days[index] ?? [];
  if (events.length === 0) return [];
  return [replaceTimeWithDay(days[index - 1]?.at(-1)), ...events, replaceTimeWithDay(days[index + 1]?.[0])]
    .filter((event) => event !== null)
    .map((event) => ({ ...event, height: getConvertedHeight(event.height, unit) }));
};

/** The event nearest to a moment. Its place's clocks are taken for those of the phone. */
export const getCurrentTide = <Event extends TideEvent>(
  events: readonly Event[],
  now: string,
): Event | null => {
  const distance = ({ dateTime }: Event) =>
    Math.abs((parseYYYYMMDD(dateTime)?.getTime() ?? Number.NaN) - new Date(now).getTime());
  return events.reduce<Event | null>(
    (nearest, event) => (nearest && distance(event) >= distance(nearest) ? nearest : event),
    null,
  );
};
