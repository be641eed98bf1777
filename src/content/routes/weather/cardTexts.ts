import type { TextLookup } from '@/i18n/texts';
import { getReadableTime, timeOfArrivalString } from '@/measures/readable';
import {
  type DistanceUnit,
  getActiveVerticalValue,
  getConvertedSpeed,
  getConvertedTemperature,
  type SpeedUnit,
  type TemperatureUnit,
} from '@/measures/units';
import { momentAt, type Passage, type WeatherRoutePoint } from './routePoints';
import {
  extractWavesDataByCoordsAndTime,
  extractWeatherDataByCoordsAndTime,
  hasDepth,
  type WeatherState,
} from './weatherAtPoint';

/** The worst that a boat meets, and when it is under way. What nobody knows is missing. */
interface WeatherCardData {
  /** Metres of wind waves and swell together. */
  waveHeight: number;
  /** Degrees from which the swell comes, where there is any. */
  waveDirection?: number;
  /** Metres per second. */
  windSpeed: number;
  windDirection: string;
  /** °C. */
  lowest?: number;
  highest?: number;
  departureTime: number;
  arrivalTime?: number;
  /** Nobody knows the weather, or the waves, for a part of the way: it may be the worst one. */
  hasGaps: boolean;
}

export interface WeatherUnits {
  windUnit: SpeedUnit;
  temperatureUnit: TemperatureUnit;
  verticalUnit: DistanceUnit;
}

interface WeatherCardInfo {
  timeInfo: string;
  waveInfo: string;
  windInfo: string;
  tempInfo: string;
  gapInfo: string;
}

/** What is forecast for a point when the boat comes by. Where the chart has no water there are no waves. */
export const forecastAt = (
  { metWeather, marineWeather, mapMetadata }: WeatherState,
  { coordinates }: WeatherRoutePoint,
  moment: number,
) => ({
  weather: extractWeatherDataByCoordsAndTime(metWeather, coordinates, moment),
  waves: hasDepth(mapMetadata, coordinates)
    ? extractWavesDataByCoordsAndTime(marineWeather, coordinates, moment)
    : undefined,
});

export const composeWeatherCardData = (
  points: readonly WeatherRoutePoint[],
  state: WeatherState,
  passage: Passage,
): WeatherCardData => {
  const moments = points.map(({ distanceFromStart }) => momentAt(passage, distanceFromStart));
  const forecasts = points.map((point, index) => forecastAt(state, point, moments[index] ?? Number.NaN));
  const areWavesKnown = forecasts.some(({ waves }) => waves);
  const data: WeatherCardData = {
    waveHeight: 0,
    windSpeed: 0,
    windDirection: '',
    departureTime: passage.departureTime,
    arrivalTime: forecasts.some(({ weather }) => weather) ? moments.at(-1) : undefined,
    hasGaps: points.some(({ coordinates }, index) => {
      const { weather, waves } = forecasts[index] ?? {};
      return !weather || (areWavesKnown && !waves && hasDepth(state.mapMetadata, coordinates));
    }),
  };
  for (const { weather, waves } of forecasts) {
    if (weather) {
      const waveHeight = Number(waves?.sigHeight);
      if (waves && waveHeight > data.waveHeight) {
        data.waveHeight = waveHeight;
        data.waveDirection = waves.swellDirection ?? undefined;
      }
      if (weather.windSpeed > data.windSpeed) {
        data.windSpeed = weather.windSpeed;
        data.windDirection = weather.windDirectionName;
      }
      data.lowest = Math.min(data.lowest ?? weather.temperature, weather.temperature);
      data.highest = Math.max(data.highest ?? weather.temperature, weather.temperature);
    }
  }
  return data;
};

export const waveText = (
  height: number,
  direction: number | null | undefined,
  unit: DistanceUnit,
  { t }: TextLookup,
) => {
  const unitText = t(unit === 'feet' ? 'unit_abbreviation_feet' : 'unit_abbreviation_meters');
  const from = typeof direction === 'number' ? `, ${direction}°` : '';
  return `${getActiveVerticalValue(unit, height)}${unitText}${from}`;
};

export const windText = (speed: number, direction: string, unit: SpeedUnit, { t }: TextLookup) =>
  `${getConvertedSpeed(speed, unit)}${t(unit)}, ${direction}`;

export const temperatureText = (value: number, unit: TemperatureUnit, { t }: TextLookup) =>
  `${value}${t(unit === 'F' ? 'temp_F' : 'temp_C')}`;

/** Of temperatures in the user's unit. */
export const getTempInfo = (
  unit: TemperatureUnit,
  texts: TextLookup,
  lowest?: number,
  highest?: number,
): string => {
  if (lowest === undefined || highest === undefined) {
    return '';
  }
  const ends = lowest === highest ? [lowest] : [lowest, highest];
  return ends.map((value) => temperatureText(value, unit, texts)).join(' - ');
};

/** Names the day when it isn't that of the departure. */
export const timeUnderWay = (moment: number, departureTime: number, texts: TextLookup) =>
  timeOfArrivalString((moment - departureTime) / 1000, texts, departureTime);

const getTimeInfo = ({ departureTime, arrivalTime }: WeatherCardData, texts: TextLookup) => {
  if (arrivalTime === undefined) {
    return '';
  }
  return departureTime === arrivalTime
    ? texts.t('now').toUpperCase()
    : `${getReadableTime(departureTime)} - ${timeUnderWay(arrivalTime, departureTime, texts)}`;
};

/** What a card says about a route or a point; nothing where there are no points. */
export const getWeatherCardInfo = (
  points: readonly WeatherRoutePoint[],
  state: WeatherState,
  { windUnit, temperatureUnit, verticalUnit }: WeatherUnits,
  texts: TextLookup,
  { speed = 0, departureTime = Date.now() }: Partial<Passage> = {},
): WeatherCardInfo | undefined => {
  if (points.length === 0) {
    return undefined;
  }
  const data = composeWeatherCardData(points, state, { speed, departureTime });
  const { waveHeight, waveDirection, windSpeed, windDirection } = data;
  const [lowest, highest] = [data.lowest, data.highest].map((value) =>
    value === undefined ? undefined : getConvertedTemperature(value, temperatureUnit),
  );
  return {
    timeInfo: getTimeInfo(data, texts),
    waveInfo: waveHeight === 0 ? '' : waveText(waveHeight, waveDirection, verticalUnit, texts),
    windInfo: windDirection === '' ? '' : windText(windSpeed, windDirection, windUnit, texts),
    tempInfo: getTempInfo(temperatureUnit, texts, lowest, highest),
    gapInfo: data.hasGaps && data.arrivalTime !== undefined ? texts.t('weather_card_gaps') : '',
  };
};
