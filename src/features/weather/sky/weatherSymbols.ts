import { forecastDrawings, weatherDrawings } from '@/design/icons/drawings/weather';

interface Sky {
  /** The key of its text. */
  label: `weather_${string}` & keyof typeof CALLOUTS;
  /** An SVG document. */
  image: string;
}

/** The pictures of the skies above a route, on the chart. */
const CALLOUTS = {
  weather_clear: 'weather_callout_top_clear',
  weather_few_clouds: 'weather_callout_top_few_clouds',
  weather_clouds: 'weather_callout_top_clouds',
  weather_fog: 'weather_callout_top_fog',
  weather_drizzle: 'weather_callout_top_drizzle',
  weather_showers: 'weather_callout_top_showers',
  weather_rain: 'weather_callout_top_rain_night',
  weather_snow_rain: 'weather_callout_top_snow_rain',
  weather_snow: 'weather_callout_top_snow',
  weather_big_snow: 'weather_callout_top_big_snow',
  weather_storm: 'weather_callout_top_storm',
  weather_none_available: 'weather_callout_top_none_available',
} as const;

const NONE: Sky = { label: 'weather_none_available', image: forecastDrawings.weather_none_available };

/** With the numbers of the forecast's symbols that mean each. */
const SKIES: [Sky, ...symbols: number[]][] = [
  [{ label: 'weather_clear', image: weatherDrawings.weather_clear }, 1],
  [{ label: 'weather_few_clouds', image: forecastDrawings.weather_few_clouds }, 2, 3],
  [{ label: 'weather_clouds', image: weatherDrawings.weather_cloud }, 4],
  [{ label: 'weather_fog', image: weatherDrawings.weather_fog }, 15],
  [{ label: 'weather_drizzle', image: weatherDrawings.weather_light_rain }, 9, 46],
  [{ label: 'weather_showers', image: weatherDrawings.weather_rain }, 5, 40, 41],
  [{ label: 'weather_rain', image: weatherDrawings.weather_showers }, 10],
  [{ label: 'weather_snow_rain', image: weatherDrawings.weather_snow_rain }, 7, 12, 42, 43, 47, 48],
  [{ label: 'weather_snow', image: weatherDrawings.weather_snow }, 8, 13, 44, 49],
  [{ label: 'weather_big_snow', image: forecastDrawings.weather_big_snow }, 45, 50],
  [
    { label: 'weather_storm', image: forecastDrawings.weather_storm },
    ...[6, 11, 14, 20, 21, 22, 23, 24, 25, 26, 27, 28, 29, 30, 31, 32, 33, 34],
  ],
];
const bySymbol = new Map(
  SKIES.flatMap(([sky, ...symbols]) => symbols.map((symbol) => [symbol, sky] as const)),
);

/** In the polar night the same symbols have numbers from here on. */
const DARK = 100;

const skyOf = (symbol = Number.NaN) => bySymbol.get(symbol > DARK ? symbol - DARK : symbol) ?? NONE;

// A number that nobody knows, and none at all, have a sky too: the one of which nothing is known.
export const getWeatherTypeImage = (symbol?: number) => skyOf(symbol).image;
export const getWeatherLabel = (symbol?: number) => skyOf(symbol).label;
export const getWeatherMapIcon = (symbol?: number) => CALLOUTS[skyOf(symbol).label];
