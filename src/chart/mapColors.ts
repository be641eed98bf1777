import { isNumeric } from '@/measures/validators';
import { platform } from '@/platform';
import palette from '@/ui/legacyStyles';

export const LIGHT_MODE = 'light';
export const DARK_MODE = 'dark';
export const NIGHT_MODE = 'night';
export const CONTRAST_MODE = 'contrast';
export const AUTO_MODE = 'auto';

type Shades = [day: string, contrast: string, dark: string];
const always = (color: string): Shades => [color, color, color];

const MAP_COLORS = {
  ROUTE: always(palette.defaultPrimaryColor),
  ROUTE_OUTLINE: always(palette.darkPrimaryColor),
  ROUTE_LABEL: [palette.darkPrimaryColor, palette.darkPrimaryColor, palette.defaultPrimaryColor],
  ROUTE_ACCENT: always(palette.defaultAccentColor),
  ROUTE_DANGER: always(palette.dangerColor),
  ROUTE_DANGER_DARK: always(palette.darkDangerColor),
  ROUTE_DRAG_HIGHLIGHT: ['hsl(24, 10%, 84%)', 'hsl(24, 10%, 84%)', 'hsl(24, 10%, 20%)'],
  AUTO_ROUTE_LEG: always('hsl(0, 0%, 66%)'),
  AUTO_ROUTE_LEG_OUTLINE: always('hsl(0, 0%, 50%)'),
  AUTO_ROUTE_POINT: always('hsl(0, 0%, 50%)'),
  // What stands out by day can't be seen on the dark chart.
  SELECTION: [palette.darkPrimaryColor, palette.darkPrimaryColor, '#8CC4FF'],
  AUTO_MANUAL_ROUTE_SELECTED_LINE: ['#003D80', '#003D80', '#8CC4FF'],
  TRACK: always('hsl(0, 0%, 50%)'),
  BACKGROUND: ['hsl(200, 100%, 100%)', 'hsl(200, 100%, 100%)', 'hsl(0, 0%, 0%)'],
  SEA_LABEL: ['hsl(200, 80%, 37%)', 'hsl(200, 90%, 17%)', 'hsl(195, 100%, 40%)'],
  SEA_LABEL_HALO: ['hsl(84, 24%, 96%)', 'hsl(84, 24%, 96%)', 'hsl(206, 45%, 13%)'],
  LAND_LABEL: ['hsl(27, 8%, 28%)', 'hsl(33, 70%, 17%)', 'hsl(220, 13%, 50%)'],
  LAND_LABEL_HALO: ['hsl(84, 24%, 96%)', 'hsl(84, 24%, 96%)', 'hsl(206, 45%, 13%)'],
  LAND_WEATHER_WATER: ['rgba(18,116,57,1)', 'rgba(18,116,57,1)', 'hsl(219, 13%, 13%)'],
  SECTOR_3: always('hsl(0, 100%, 50%)'),
  OFFLINE_AREA: always('#D29CFD'),
} satisfies Record<string, Shades>;

/** What is drawn on the chart. By day, and in every mode that has no shade of its own, the first one. */
export const getColor = (key: keyof typeof MAP_COLORS, mode?: string): string => {
  const [day, contrast, dark] = MAP_COLORS[key];
  if (mode === CONTRAST_MODE) {
    return contrast;
  }
  return mode === DARK_MODE ? dark : day;
};

/** Somebody who turns the screen up this far stands in the sun. */
const IN_THE_SUN = 0.9;

export const getBrightnessColorMode = async () => {
  const brightness = await platform().device.brightness();
  return isNumeric(brightness) && brightness > IN_THE_SUN ? CONTRAST_MODE : LIGHT_MODE;
};
