import {
  extractDepthByCoords,
  extractMetadataByCoords,
  type MetadataMap,
} from '@/chart/depthAtPoint/mapMetadata';
import type { MarineRecord, WaveSlot } from '@/features/weather/forecast/marineForecast';
import { isInstant, type MetRecord, timeOf } from '@/features/weather/forecast/metForecast';
import { getCoordinateLocationKey, type Position } from '@/measures/geodesy';
import { parseYYYYMMDD } from '@/measures/time';

/** What was found out about some points of a route. It is replaced, never changed. */
export interface WeatherState {
  metWeather: MetRecord[];
  marineWeather: MarineRecord[];
  /** What the chart has there. */
  mapMetadata: MetadataMap;
}

interface PointWeather {
  /** °C. */
  temperature: number;
  /** Metres per second. */
  windSpeed: number;
  /** As "NW". */
  windDirectionName: string;
  /** The number of the sky's symbol. */
  weatherType: number;
}

const recordOf = <Stored extends { key: string }>(records: readonly Stored[], position: Position) => {
  const key = getCoordinateLocationKey(position);
  return records.find((record) => record.key === key);
};

/** The weather at a place and a moment, as far as the forecast reaches. */
export const extractWeatherDataByCoordsAndTime = (
  forecasts: readonly MetRecord[],
  position: Position,
  moment: number,
): PointWeather | undefined => {
  const coming = (recordOf(forecasts, position)?.data.weatherdata.product.time ?? []).filter(
    ({ to }) => timeOf(to) >= moment,
  );
  const { temperature, windSpeed, windDirection } = coming.find(isInstant)?.location ?? {};
  const period = coming.find(({ from, to }) => timeOf(to) > timeOf(from));
  return temperature && windSpeed && period
    ? {
        temperature: Number(temperature.value),
        windSpeed: Number(windSpeed.mps),
        windDirectionName: windDirection?.name ?? '',
        weatherType: Number(period.location.symbol?.number),
      }
    : undefined;
};

const startOfDay = (time: number) => new Date(time).setHours(0, 0, 0, 0);
const endHourOf = ({ time }: WaveSlot) => Number(time.match(/\d+/g)?.[1]);

/** The waves of the six hours in which a moment lies. */
export const extractWavesDataByCoordsAndTime = (
  forecasts: readonly MarineRecord[],
  position: Position,
  moment: number,
): WaveSlot | undefined => {
  const today = startOfDay(moment);
  const day = recordOf(forecasts, position)?.waves.find(
    ({ date }) => (parseYYYYMMDD(`${date} 00:00`)?.getTime() ?? Number.NaN) >= today,
  );
  const date = new Date(moment);
  const hour = date.getHours() + date.getMinutes() / 60;
  return day?.interval.find((slot) => endHourOf(slot) >= hour);
};

/** On land, and where the chart knows nothing, no waves are forecast. */
export const hasDepth = (metadata: MetadataMap, position: Position) =>
  Boolean(extractDepthByCoords(metadata, position));

export const isKnown = ({ metWeather, mapMetadata }: WeatherState, position: Position) =>
  recordOf(metWeather, position) !== undefined &&
  extractMetadataByCoords(mapMetadata, position) !== undefined;
