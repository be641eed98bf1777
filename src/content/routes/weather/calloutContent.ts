import { getWeatherMapIcon } from '@/features/weather/sky/weatherSymbols';
import type { TextLookup } from '@/i18n/texts';
import type { Position } from '@/measures/geodesy';
import { getConvertedTemperature } from '@/measures/units';
import type { WeatherCalloutPoint } from './calloutPoints';
import {
  forecastAt,
  temperatureText,
  timeUnderWay,
  type WeatherUnits,
  waveText,
  windText,
} from './cardTexts';
import { momentAt, type Passage } from './routePoints';
import type { WeatherState } from './weatherAtPoint';

/** What a box with weather says. */
export interface WeatherCalloutContent extends Pick<WeatherCalloutPoint, 'position'> {
  coordinates: Position;
  timeInfo: string;
  /** The day stands above the time: 1 or 0, as the chart's layers ask for it. */
  hasDay: number;
  /** Empty as long as no weather is known. */
  weatherInfo: string;
  /** The name of a picture of the chart. */
  weatherIcon: string;
}

/** Gives each point its weather at the moment when the boat comes by. */
export const composeWeatherCalloutsData =
  (
    passage: Passage,
    state: WeatherState,
    { windUnit, temperatureUnit, verticalUnit }: WeatherUnits,
    texts: TextLookup,
  ) =>
  (point: WeatherCalloutPoint): WeatherCalloutContent => {
    const moment = momentAt(passage, point.distanceFromStart);
    const { weather, waves } = forecastAt(state, point, moment);
    const waveHeight = Number.parseFloat(waves?.sigHeight ?? '');
    const lines = weather && [
      ...(Number.isNaN(waveHeight) ? [] : [waveText(waveHeight, waves?.swellDirection, verticalUnit, texts)]),
      windText(weather.windSpeed, weather.windDirectionName, windUnit, texts),
      temperatureText(getConvertedTemperature(weather.temperature, temperatureUnit), temperatureUnit, texts),
    ];
    const time = timeUnderWay(moment, passage.departureTime, texts);
    // Beside the sky there is no room for more than a time.
    const timeInfo = time.replace(/ (?=\S+$)/, '\n');
    return {
      coordinates: point.coordinates,
      position: point.position,
      timeInfo,
      hasDay: timeInfo === time ? 0 : 1,
      weatherInfo: lines?.join(' \n ') ?? '',
      weatherIcon: getWeatherMapIcon(weather?.weatherType),
    };
  };
