import type { TextKey, t } from '@/i18n/texts';

/** What the weather on the chart can show, by the names that its pictures have. */
export const OverlayTypes = {
  WIND: 'wind',
  WAVES: 'waveandswell',
  GUST: 'gust',
  PRECIPITATION: 'precipitation',
  WATER_TEMPERATURE: 'watertemp',
  TEMPERATURE: 'temperature',
  PRESSURE: 'pressure',
} as const;
export type OverlayType = (typeof OverlayTypes)[keyof typeof OverlayTypes];

const LABELS: [OverlayType, TextKey][] = [
  [OverlayTypes.WIND, 'wind'],
  [OverlayTypes.WAVES, 'wave_height'],
  [OverlayTypes.GUST, 'gust'],
  [OverlayTypes.PRECIPITATION, 'precipitation'],
  [OverlayTypes.WATER_TEMPERATURE, 'water_temperature'],
  [OverlayTypes.TEMPERATURE, 'air_temperature'],
  [OverlayTypes.PRESSURE, 'pressure'],
];
export const overlayOptions = (translate: typeof t) =>
  LABELS.map(([value, label]) => ({ value, label: translate(label) }));
