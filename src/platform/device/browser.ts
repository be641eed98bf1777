import type { Device } from './device';
import { localeIdentifier, preferredLanguages, uses24HourClock } from './locales';

/** The shorter side, in points, from which a window has room for a tablet's layout. */
const TABLET_WIDTH = 600;

export const device: Device = {
  os: 'android',
  isTablet: () => Math.min(window.innerWidth, window.innerHeight) >= TABLET_WIDTH,
  hasNotch: () => false,
  screenSize: () => ({ width: window.innerWidth, height: window.innerHeight }),
  brightness: async () => null,
  localeIdentifier,
  preferredLanguages,
  uses24HourClock,
  buildNumber: () => '',
  systemVersion: () => Number.POSITIVE_INFINITY,
  statusBarHeight: () => 0,
};
