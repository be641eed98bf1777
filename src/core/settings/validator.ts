import { isRecord } from '@/platform/isRecord';
import { defaultSettings, filled } from './defaults';
import type { StoredUserSettings, UserSettings } from './userSettings';

/** Keys of earlier versions that accounts still carry. */
const OBSOLETE_KEYS = [
  'BOAT-DRAFT',
  'BOAT-HEIGHT',
  'MAP-ROTATION',
  'AUTO-LOCK',
  'BOAT-TYPE',
  'MAP-COORDINATE',
  'LIGHT-MODE',
  'MAP-MODE',
  'OFFLINE-MODE',
  'FAVOURITE-PLACES',
  'MAP-ZOOM-LEVEL',
  'INFO-AREAS',
  'MEASUREMENTS',
  'depthSettingsSecondaryString',
  'heightSettingsSecondaryString',
  'autoRouteSettings',
];

/** Whoever knows the locale in use, such as en-US. */
export interface LocaleSource {
  currentLocale(): string;
}

export const clampValue = (minimum: number, maximum: number, value: unknown): number =>
  Math.max(minimum, Math.min(maximum, Number(value)));

/** Absent or no number at all: the default. Null has always meant 0. */
const limit = (minimum: number, maximum: number, value: unknown, fallback: number) =>
  value === undefined || Number.isNaN(Number(value)) ? fallback : clampValue(minimum, maximum, value);

/** Makes any stored or received record a whole and valid one; keys that only the cloud knows stay in it. */
export const userSettingsValidator = (
  settings: StoredUserSettings,
  localeSource?: LocaleSource,
  countryCode?: string,
): UserSettings & Record<string, unknown> => {
  const country = localeSource?.currentLocale().slice(3, 5) || countryCode || 'gb';
  const defaults = defaultSettings(country);
  const usual: Record<string, unknown> = { ...defaults };
  const given = Object.entries(settings)
    .filter(([key]) => !OBSOLETE_KEYS.includes(key))
    .map(([key, value]) => [key, value === null && !isRecord(usual[key]) ? null : filled(value, usual[key])]);
  return {
    ...defaults,
    ...Object.fromEntries(given),
    mapDepthLimit: limit(0, 10, settings.mapDepthLimit, defaults.mapDepthLimit),
    mapHeightLimit: limit(0, 35, settings.mapHeightLimit, defaults.mapHeightLimit),
  };
};
