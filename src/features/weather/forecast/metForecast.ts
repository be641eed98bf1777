import { roundValue } from '@/measures/units';
import { isRecord } from '@/platform/isRecord';
import {
  WEATHER_FORECAST_DAYS,
  WEATHER_HOUR_DELTA,
  WEATHER_PRECIPITATION_DELTA,
  WEATHER_TIME_INTERVAL,
  WEATHER_TIME_INTERVAL_FUTURE_DAYS,
} from './forecastHours';
import type { ForecastRecord } from './forecastRecord';

/** What is forecast for one moment, or for the hours from one to another. Every value is a text. */
export interface MetEntry {
  /** ISO 8601 in UTC, like `to`. */
  from: string;
  to: string;
  location: {
    /** °C, like the highest of six hours. */
    temperature?: { value: string };
    maxTemperature?: { value: string };
    /** Metres per second. */
    windSpeed?: { mps: string };
    /** Degrees from which it blows. */
    windDirection?: { deg: string; name?: string };
    symbol?: { number: string };
    /** Millimetres. */
    precipitation?: { value: string };
  };
}

interface ForecastDocument {
  product: { time: MetEntry[] };
}

/** Air, wind and rain at a place. */
export interface MetRecord extends ForecastRecord {
  data: { weatherdata: ForecastDocument };
}

const isEntry = (value: unknown) =>
  isRecord(value) &&
  typeof value.from === 'string' &&
  typeof value.to === 'string' &&
  isRecord(value.location);

const isForecast = (value: unknown): value is ForecastDocument =>
  isRecord(value) &&
  isRecord(value.product) &&
  Array.isArray(value.product.time) &&
  value.product.time.every(isEntry);

/** Fails on everything else that the service may answer, such as a page about an outage. */
export const parseWeatherMetXML = async (
  document: string,
  key: string,
  timestamp: string,
): Promise<MetRecord> => {
  // The chart needs no reader of XML to begin with.
  const { readXml, toXmlRecord } = await import('@/platform/xml/xml');
  const weatherdata = toXmlRecord(readXml(document), ['time']);
  if (!isForecast(weatherdata)) {
    throw new Error('The answer is no forecast');
  }
  return { key, timestamp, data: { weatherdata } };
};

export const HOUR = 3_600_000;
export const timeOf = (text: string) => new Date(text).getTime();

/** Whether one time is so many hours after another, or at least so many. */
export const checkWeatherHourRange = (later: string, earlier: string, hours: number, minimum = Infinity) => {
  const difference = (timeOf(later) - timeOf(earlier)) / HOUR;
  return difference === hours || difference >= minimum;
};

/** An entry about one moment, which has temperature and wind. The others have rain and the symbol of the sky. */
export const isInstant = ({ to, from }: MetEntry) => checkWeatherHourRange(to, from, WEATHER_HOUR_DELTA);

/** The entries about single hours that begin in that time, the hour at its end included. */
export const getFilteredWeatherForDetails = (start: string, end: string, entries: readonly MetEntry[]) =>
  entries.filter(
    ({ from, to }) =>
      timeOf(from) >= timeOf(start) &&
      timeOf(from) <= timeOf(end) &&
      checkWeatherHourRange(to, from, WEATHER_PRECIPITATION_DELTA),
  );

interface Share {
  entry: MetEntry;
  /** Of what the entry forecasts. */
  part: number;
}

/** Single hours are forecast for some days only. What they leave open is told by entries about more of them. */
const getShares = (start: string, end: string, entries: readonly MetEntry[]): Share[] => {
  const single = getFilteredWeatherForDetails(start, end, entries);
  const told = new Set(single.map(({ from }) => timeOf(from)));
  const open = new Set<number>();
  for (let hour = timeOf(start); hour < timeOf(end); hour += HOUR) {
    if (!told.has(hour)) open.add(hour);
  }
  const shares = single.map((entry) => ({ entry, part: 1 }));
  if (open.size === 0) return shares;

  const longer = entries
    .map((entry) => ({ entry, from: timeOf(entry.from), to: timeOf(entry.to) }))
    .filter(({ from, to }) => to - from > HOUR && from < timeOf(end) && to > timeOf(start))
    .sort((one, other) => one.to - one.from - (other.to - other.from));
  for (const { entry, from, to } of longer) {
    const filled = [...open].filter((hour) => hour >= from && hour < to);
    for (const hour of filled) open.delete(hour);
    if (filled.length > 0) shares.push({ entry, part: (filled.length * HOUR) / (to - from) });
  }
  return shares;
};

/** Millimetres. */
export const getPrecipitation = (start: string, end: string, entries: readonly MetEntry[]) =>
  roundValue(
    getShares(start, end, entries).reduce(
      (sum, { entry, part }) => sum + part * Number(entry.location.precipitation?.value ?? 0),
      0,
    ),
  );

/** The number of the worst sky. Where nothing is forecast it is negative infinity. */
export const getWeatherType = (start: string, end: string, entries: readonly MetEntry[]) =>
  Math.max(
    ...getShares(start, end, entries).flatMap(({ entry: { location } }) =>
      location.symbol ? [Number(location.symbol.number)] : [],
    ),
  );

/** One decimal. An exact half goes up, also where binary fractions would miss it. */
export const getMetAverageValue = (one: string, other: string) =>
  Math.round(Number((5 * (Number(one) + Number(other))).toFixed(6))) / 10;

/** The same for directions, the shorter way round: between 350° and 10° lies north, not south. */
const getMeanDirection = (one: string, other: string) => {
  const [lower = 0, higher = 0] = [Number(one), Number(other)].sort((a, b) => a - b);
  return getMetAverageValue(String(higher - lower > 180 ? lower + 360 : lower), String(higher)) % 360;
};

/** What is left of a forecast now: the hour that has begun, and all after it. */
export const leaveOutPast = (entries: readonly MetEntry[]) => {
  const now = Date.now();
  const begun = entries.findLast((entry) => isInstant(entry) && timeOf(entry.from) <= now);
  return begun ? entries.filter(({ to }) => timeOf(to) >= timeOf(begun.to)) : entries;
};

/** The moments up to the end of the last day that is shown. */
export const processWeather = (entries: readonly MetEntry[]): MetEntry[] => {
  const [first] = entries;
  if (!first) return [];
  const horizon = new Date(timeOf(first.from) + (WEATHER_FORECAST_DAYS - 1) * 24 * HOUR);
  return entries.filter(
    (entry) =>
      isInstant(entry) &&
      (timeOf(entry.to) < horizon.getTime() || new Date(entry.from).getDate() === horizon.getDate()),
  );
};

/** Some hours of a forecast, as a list shows them. */
export interface WeatherInterval {
  /** °C, the mean of both ends, as speed and direction of the wind are. */
  temperature: number;
  /** Millimetres in the whole time. */
  precipitation: number;
  /** Metres per second. */
  windSpeed: number;
  /** Degrees from which it blows. */
  windDirection: number;
  /** The number of the sky's symbol. */
  weatherType: number;
  interval: [start: string, end: string];
  time: string;
}

const toInterval = (start: MetEntry, end: MetEntry, entries: readonly MetEntry[]): WeatherInterval => {
  const mean = (read: (location: MetEntry['location']) => string | undefined) =>
    getMetAverageValue(read(start.location) ?? '', read(end.location) ?? '');
  return {
    temperature: mean(({ temperature }) => temperature?.value),
    precipitation: getPrecipitation(start.from, end.from, entries),
    windSpeed: mean(({ windSpeed }) => windSpeed?.mps),
    windDirection: getMeanDirection(
      start.location.windDirection?.deg ?? '',
      end.location.windDirection?.deg ?? '',
    ),
    weatherType: getWeatherType(start.from, end.from, entries),
    interval: [start.from, end.from],
    time: start.from,
  };
};

/** Intervals of four hours, and of six where the forecast has no more. */
export const composeWeather = (entries: readonly MetEntry[]): WeatherInterval[] => {
  const [first, ...others] = processWeather(entries);
  if (!first?.location.temperature) return [];
  const intervals: WeatherInterval[] = [];
  let start = first;
  for (const entry of others) {
    const isEnd = checkWeatherHourRange(
      entry.from,
      start.from,
      WEATHER_TIME_INTERVAL,
      WEATHER_TIME_INTERVAL_FUTURE_DAYS,
    );
    if (isEnd && entry.location.temperature) {
      intervals.push(toInterval(start, entry, entries));
      start = entry;
    }
  }
  return intervals;
};
