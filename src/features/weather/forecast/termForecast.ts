import { WEATHER_FORECAST_ITEMS_NUMBER, WEATHER_HOURS_INTERVAL } from './forecastHours';
import { getWeatherType, isInstant, type MetEntry, timeOf } from './metForecast';

/** One column of the forecast card: a moment or a day. What nobody forecast is missing. */
export interface TermForecastItem {
  /** °C. */
  temperature?: number;
  /** Metres per second. */
  windSpeed?: number;
  /** Degrees from which it blows. */
  windDirection?: number;
  /** The number of the sky's symbol; negative infinity where there is none. */
  weatherType?: number;
  /** ISO 8601. Of a day, some time in it. */
  time: string;
}

const numberOf = (text?: string) => (text === undefined ? undefined : Number(text));

/** Every third hour from the next whole one on, by UTC. */
export const processWeatherTermForecast = (entries: readonly MetEntry[]): MetEntry[] => {
  const now = Date.now();
  const nextHour = new Date(now).getUTCHours() + 1;
  return entries.filter(
    (entry) =>
      isInstant(entry) &&
      (new Date(entry.to).getUTCHours() - nextHour) % WEATHER_HOURS_INTERVAL === 0 &&
      timeOf(entry.to) >= now,
  );
};

export const composeWeatherForShortTermForecast = (entries: readonly MetEntry[]): TermForecastItem[] =>
  processWeatherTermForecast(entries)
    .slice(0, WEATHER_FORECAST_ITEMS_NUMBER)
    .map(({ from, location: { temperature, windSpeed, windDirection } }) => ({
      temperature: numberOf(temperature?.value),
      windSpeed: numberOf(windSpeed?.mps),
      windDirection: numberOf(windDirection?.deg),
      weatherType: getWeatherType(from, from, entries),
      time: from,
    }));

/** Of equal ones the first. */
const isHigher = (value: number | undefined, than: number | undefined) =>
  than === undefined || Number.isNaN(than) || (value !== undefined && value > than);

const withEntry = (day: TermForecastItem, { from, location }: MetEntry): TermForecastItem => {
  const temperature = numberOf(location.temperature?.value ?? location.maxTemperature?.value);
  const windSpeed = numberOf(location.windSpeed?.mps);
  const weatherType = numberOf(location.symbol?.number);
  return {
    ...day,
    ...(isHigher(temperature, day.temperature) && { temperature }),
    ...(isHigher(windSpeed, day.windSpeed) && {
      windSpeed,
      windDirection: numberOf(location.windDirection?.deg),
    }),
    ...(isHigher(weatherType, day.weatherType) && { weatherType }),
    time: from,
  };
};

const startOfDay = (time: string | number) => new Date(time).setHours(0, 0, 0, 0);

/** The days from today on, each with its warmest hour, its strongest wind and its worst sky. */
export const composeWeatherForLongTermForecast = (entries: readonly MetEntry[]): TermForecastItem[] => {
  const days = new Map<number, TermForecastItem>();
  for (const entry of entries) {
    const day = startOfDay(entry.from);
    days.set(day, withEntry(days.get(day) ?? { time: entry.from }, entry));
  }
  const today = startOfDay(Date.now());
  return [...days]
    .filter(([day]) => day >= today)
    .sort(([one], [other]) => one - other)
    .slice(0, WEATHER_FORECAST_ITEMS_NUMBER)
    .map(([, item]) => item);
};
