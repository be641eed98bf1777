/*
 * Composes weather pictures on a 64-unit grid from a few clouds and small builders for drops,
 * flakes, stones and bolts. Later parts paint over earlier ones, so what stands behind a cloud
 * comes first and is cut by a mask shaped like that cloud. Gradients and masks are found by names
 * derived from the picture's own, and the name given to a cloud shape must match that of its
 * gradient. Colours are fixed here and don't follow the caller's.
 */
import { area, illustrationSvg, line } from './svgDocument';

const WATER = '#0D82FF';
const SUN_RING = '#F1CB34';

const CLOUD_ABOVE = 'M17.8 36.1A9.5 9.5 0 0 1 16.7 17.2 14.6 14.6 0 0 1 44.8 15 10.6 10.6 0 0 1 45.3 36.1z';
const LARGE_CLOUD = 'M17.8 46A11 11 0 0 1 16.6 24.1 17 17 0 0 1 49.2 21.5 12.3 12.3 0 0 1 49.8 46z';
const SMALL_CLOUD = 'M10.6 55.6A6.6 6.6 0 0 1 9.9 42.4 10.2 10.2 0 0 1 29.4 40.9 7.4 7.4 0 0 1 29.8 55.6z';

/**
 * Runs from the bottom of a shape to its top. Without user-space units it is measured on each
 * shape's own box, so a thin fog bar gets the full range just as a cloud does.
 */
const cloudGradient = (name: string) =>
  `<linearGradient id="${name}-cloud" x1="0" y1="1" x2="0" y2="0"><stop stop-color="#D4D4D4"/><stop offset="1" stop-color="#EFEFEF"/></linearGradient>`;

/** Fills a shape like a cloud. Its edge shows it on a light ground, and vanishes on a dark one. */
const cloudy = (name: string, path: string) =>
  `<path d="${path}" fill="url(#${name}-cloud)" stroke="black" stroke-opacity="0.4" stroke-width="1.5" stroke-linejoin="round"/>`;

/** What lies behind a cloud ends a little before it, so that the two don't run into one. */
const behind = (name: string, cloud: string) =>
  `<mask id="${name}-behind" maskUnits="userSpaceOnUse" x="0" y="0" width="64" height="64"><path d="M0 0h64v64H0z" fill="white"/><path d="${cloud}" fill="black" stroke="black" stroke-width="5"/></mask>`;

/**
 * The cloud's flat base is at y = 36.1, so weather that starts at about 40 hangs clear below it.
 */
function underCloud(name: string, weather: string): string {
  return illustrationSvg(`<defs>${cloudGradient(name)}</defs>${cloudy(name, CLOUD_ABOVE)}${weather}`);
}

const water = (path: string, width: number) => line(path, { color: WATER, width });

const hailstone = (x: number, y: number) => `<circle cx="${x}" cy="${y}" r="2.75" fill="${WATER}"/>`;

/**
 * The point given is the tip. The drop widens to 2.6 on either side at 5 below it and ends at 7.6
 * below, so one placed at y = 51 reaches 58.6.
 */
const drop = (x: number, y: number) =>
  area(`M${x} ${y}c1.7 2.4 2.6 3.7 2.6 5a2.6 2.6 0 0 1-5.2 0c0-1.3.9-2.6 2.6-5z`, { color: WATER });

/**
 * The path starts at the origin, which makes the tip the pivot: it stays at the given point while
 * the body swings down to the left.
 */
const slantedDrop = (x: number, y: number) =>
  `<g transform="translate(${x} ${y}) rotate(20)">${area('M0 0c2.8 4.2 4.2 6.7 4.2 9a4.2 4.2 0 0 1-8.4 0c0-2.3 1.4-4.8 4.2-9z', { color: WATER })}</g>`;

/**
 * The point given is the centre. Six arms of 8 units, 60 degrees apart, make a flake about 16
 * high, so one at y = 50 spans roughly 42 to 58.
 */
const snowflake = (x: number, y: number) => {
  const arm = 'M0 0v-8M-2.6-7.6 0-5l2.6-2.6';
  const arms = [0, 60, 120, 180, 240, 300].map(
    (turn) => `<g transform="rotate(${turn})">${water(arm, 1.8)}</g>`,
  );
  return `<g transform="translate(${x} ${y})">${arms.join('')}</g>`;
};

/**
 * With its round cap a ray begins at y = 13, three units clear of the disc's edge at 16. The
 * gradient it names is defined in the clear-sky picture alone. It needs user-space units, since a
 * straight upright line has a box without width, on which a box-based gradient paints nothing.
 */
const sunRays = [0, 45, 90, 135, 180, 225, 270, 315].map(
  (turn) =>
    `<path transform="rotate(${turn} 32 32)" d="M32 10.5v-6" stroke="url(#weather-sun)" stroke-width="5" stroke-linecap="round"/>`,
);

export const weatherDrawings = {
  weather_clear: illustrationSvg(
    `<defs><linearGradient id="weather-sun" x1="64" y1="0" x2="0" y2="64" gradientUnits="userSpaceOnUse"><stop stop-color="#FFCC00"/><stop offset="1" stop-color="#DAAE00"/></linearGradient></defs>
<circle cx="32" cy="32" r="16" fill="url(#weather-sun)"/>${sunRays.join('')}`,
  ),
  weather_cloud: illustrationSvg(
    `<defs>${cloudGradient('weather-clouds')}${behind('weather-clouds', SMALL_CLOUD)}</defs>
<g mask="url(#weather-clouds-behind)">${cloudy('weather-clouds', LARGE_CLOUD)}</g>
${cloudy('weather-clouds', SMALL_CLOUD)}`,
  ),
  weather_fog: underCloud(
    'weather-fog',
    cloudy('weather-fog', 'M14 41.5h32a1.5 1.5 0 0 1 0 3H14a1.5 1.5 0 0 1 0-3z') +
      cloudy('weather-fog', 'M20 49h32a1.5 1.5 0 0 1 0 3H20a1.5 1.5 0 0 1 0-3z') +
      cloudy('weather-fog', 'M16 56.5h26a1.5 1.5 0 0 1 0 3H16a1.5 1.5 0 0 1 0-3z'),
  ),
  weather_hail: underCloud(
    'weather-hail',
    hailstone(26, 43) + hailstone(26, 51) + hailstone(26, 59) + hailstone(38, 47) + hailstone(38, 55),
  ),
  weather_light_rain: underCloud(
    'weather-light-rain',
    drop(21, 40) + drop(32, 40) + drop(43, 40) + drop(16, 51) + drop(27, 51) + drop(38, 51),
  ),
  weather_rain: illustrationSvg(
    `<defs>${cloudGradient('weather-rain')}${behind('weather-rain', CLOUD_ABOVE)}</defs>
<g mask="url(#weather-rain-behind)"><circle cx="47" cy="14" r="10" stroke="${SUN_RING}" stroke-width="4"/></g>
${cloudy('weather-rain', CLOUD_ABOVE)}${slantedDrop(22, 42)}${slantedDrop(35, 42)}${slantedDrop(48, 42)}`,
  ),
  weather_showers: underCloud(
    'weather-showers',
    water('M21 42v14', 4) + water('M32 42v18', 4) + water('M43 42v14', 4),
  ),
  weather_snow: underCloud('weather-snow', snowflake(20.5, 50) + snowflake(43.5, 50)),
  weather_snow_rain: underCloud(
    'weather-snow-rain',
    snowflake(18, 50) + slantedDrop(36, 42) + slantedDrop(49, 42),
  ),
  weather_wind: underCloud(
    'weather-wind',
    water('M10 41.5h39a3.2 3.2 0 1 1-3 4.3', 3) +
      water('M6 48.5h23a3.2 3.2 0 1 1-3 4.3', 3) +
      water('M20 55h20a3.2 3.2 0 1 1-3 4.3', 3),
  ),
};

/**
 * The point given is the upper left corner of the top edge, not the middle. The shape reaches from
 * 5 left of it to 11 right and 22 down, so at (30, 38) it fills x from 25 to 41, between the
 * storm's two drops.
 */
const bolt = (x: number, y: number) => area(`M${x} ${y}h9l-4 8h6l-13 14 3-10h-6z`, { color: SUN_RING });

/** What a forecast shows besides. They are no icons of their own. */
export const forecastDrawings = {
  weather_few_clouds: illustrationSvg(
    `<defs>${cloudGradient('weather-few-clouds')}${behind('weather-few-clouds', LARGE_CLOUD)}</defs>
<g mask="url(#weather-few-clouds-behind)"><circle cx="45" cy="17" r="12" fill="${SUN_RING}"/></g>
${cloudy('weather-few-clouds', LARGE_CLOUD)}`,
  ),
  weather_big_snow: underCloud('weather-big-snow', snowflake(13, 47) + snowflake(32, 54) + snowflake(51, 47)),
  weather_storm: underCloud('weather-storm', slantedDrop(18, 42) + bolt(30, 38) + slantedDrop(50, 42)),
  weather_none_available: illustrationSvg(line('M22 32h20', { color: '#9C9C9C', width: 4 })),
};
