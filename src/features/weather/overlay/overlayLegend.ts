import Color from 'color';
import type { SpeedUnit, TemperatureUnit } from '@/core/settings/userSettings';
import type { TextKey } from '@/i18n/texts';
import { type OverlayType, OverlayTypes } from './overlayTypes';

/** What the colours of the weather on the chart mean, from the top of an upright bar down. */
export interface Legend {
  colors: string[];
  /** Where each colour stands on the upright bar, from 0 to 1. */
  locations: number[];
  /** The same on a bar that lies, with the lowest value at its left. */
  horizontalLocations: number[];
  frameStyles: {
    wrapper: { top: number };
    gradient: { height: number };
    horizontalGradient: { width: number };
  };
  /** The values; where they depend on a setting, by its units. */
  frameData: number[] | Record<SpeedUnit, number[]> | Record<TemperatureUnit, number[]>;
  /** The unit itself, or the keys of the units' texts. */
  frameUnit: string | Record<SpeedUnit, TextKey> | Record<TemperatureUnit, TextKey>;
  onlyWaterLayer?: boolean;
}

/** Of the pictures and their legend at night, when the chart may not shine into the cockpit. */
export const NIGHT_BRIGHTNESS = 0.28;
export const toNight = (color: string) =>
  Color(color)
    .mix(Color('black'), 1 - NIGHT_BRIGHTNESS)
    .hex();

const sizes = (top: number, height: number, width: number): Legend['frameStyles'] => ({
  wrapper: { top },
  gradient: { height },
  horizontalGradient: { width },
});

const wind: Legend = {
  colors: ['#F54747', '#E06BEB', '#EB9773', '#7ACB3E', '#3EBE97', '#45ACCA', '#66B4F7'],
  locations: [0, 0.22, 0.36, 0.5, 0.62, 0.74, 0.85],
  horizontalLocations: [0.09, 0.19, 0.32, 0.44, 0.6, 0.755, 0.875],
  frameStyles: sizes(5, 216, 240),
  frameData: {
    'm-s': [35, 20, 15, 10, 5, 3, 0],
    beaufort: [12, 8, 7, 5, 3, 2, 0],
    mph: [80, 50, 30, 20, 10, 5, 0],
    kmh: [130, 70, 50, 40, 20, 10, 0],
    knots: [70, 40, 30, 20, 10, 5, 0],
  },
  frameUnit: { 'm-s': 'm-s', beaufort: 'beaufort', mph: 'mph', kmh: 'kmh', knots: 'knots' },
};

const temperature: Legend = {
  colors: ['#862A0B', '#8E2C0C', '#ED6813', '#E3AC07', '#698F2A', '#6090C5', '#89CECD', '#8AC5CE'],
  locations: [0.09, 0.21, 0.34, 0.47, 0.59, 0.72, 0.85, 1],
  horizontalLocations: [0.11, 0.23, 0.33, 0.445, 0.56, 0.685, 0.81, 0.91],
  frameStyles: sizes(-26, 247, 300),
  frameData: { C: [50, 40, 30, 20, 10, 0, -10, -20], F: [200, 100, 90, 70, 50, 30, 10, 0] },
  frameUnit: { C: 'temp_C', F: 'temp_F' },
};

export const frame: Record<OverlayType, Legend> = {
  [OverlayTypes.WIND]: wind,
  [OverlayTypes.GUST]: wind,
  [OverlayTypes.PRECIPITATION]: {
    colors: [
      '#C801C8',
      '#1429BE',
      '#3650F4',
      '#5192EE',
      '#59BAEB',
      '#69DAEF',
      '#8CF0F0',
      '#AAFF37',
      '#FFFFFF',
    ],
    locations: [0, 0.18, 0.25, 0.36, 0.47, 0.58, 0.69, 0.8, 0.91],
    horizontalLocations: [0.07, 0.15, 0.25, 0.34, 0.45, 0.57, 0.68, 0.8, 0.99],
    frameStyles: sizes(-57, 278, 305),
    frameData: [50, 25, 20, 15, 10, 5, 2, 1, 0],
    frameUnit: 'mm',
  },
  [OverlayTypes.WAVES]: {
    colors: [
      '#000000',
      '#FF00FF',
      '#990099',
      '#FF0000',
      '#FF9900',
      '#FCFC61',
      '#00CC33',
      '#00CCFF',
      '#0005C6',
    ],
    locations: [0, 0.2, 0.25, 0.36, 0.47, 0.58, 0.69, 0.8, 0.91],
    horizontalLocations: [0.07, 0.16, 0.26, 0.365, 0.47, 0.57, 0.67, 0.785, 0.94],
    frameStyles: sizes(-57, 278, 280),
    frameData: [20, 10, 8, 5, 4, 3, 2, 1, 0],
    frameUnit: 'm',
    onlyWaterLayer: true,
  },
  [OverlayTypes.TEMPERATURE]: temperature,
  [OverlayTypes.WATER_TEMPERATURE]: { ...temperature, onlyWaterLayer: true },
  [OverlayTypes.PRESSURE]: {
    colors: ['#000000', '#A0522C', '#A78E63', '#8DB2A7', '#188993', '#006794', '#0000FF'],
    locations: [0, 0.18, 0.33, 0.47, 0.62, 0.76, 0.9],
    horizontalLocations: [0.09, 0.19, 0.35, 0.48, 0.625, 0.765, 0.98],
    frameStyles: sizes(5, 216, 360),
    frameData: [1040, 1030, 1020, 1010, 1000, 900, 850],
    frameUnit: 'mbar',
  },
};

/** These exist at sea alone: land is covered. */
export const isOnlyOnWater = (type: OverlayType) => frame[type].onlyWaterLayer === true;
