import type { UserSettings } from '@/core/settings/userSettings';
import { AvailableLanguages, i18n, t } from '@/i18n/texts';

/** What can be chosen for a setting: the stored values and how they read, in their order. */
export interface SettingOption<Value> {
  value: Value;
  label: string;
}

const labelled = <Value extends string>(values: readonly Value[], keyOf: (value: Value) => string = String) =>
  values.map((value): SettingOption<Value> => ({ value, label: i18n.lookUp(keyOf(value)) }));

export const navigationLineOptions = (): SettingOption<number>[] =>
  [1, 12, 24].map((count) => ({ value: count, label: t('hour', { count }) }));

export const powerSavingOptions = () =>
  labelled(['normal', 'extra', 'extreme'] as const, (value) => `power_saving_settings_${value}`);

const LANGUAGE_NAMES = { en: 'english', es: 'spanish', fr: 'french', it: 'italian' } as const;
export const languageOptions = () =>
  labelled(Object.values(AvailableLanguages), (code) => LANGUAGE_NAMES[code]);

export const measureOptions = () => labelled(['feet', 'meters'] as const);
export const speedOptions = () => labelled(['knots', 'mph', 'kmh'] as const);
export const coordinatesOptions = () => labelled(['decimals', 'dms', 'ddm'] as const);
const TEMPERATURE_NAMES = { C: 'celsius', F: 'fahrenheit' } as const;
export const temperatureOptions = () => labelled(['C', 'F'] as const, (unit) => TEMPERATURE_NAMES[unit]);
export const windOptions = () => labelled(['knots', 'mph', 'm-s', 'kmh', 'beaufort'] as const);

/** "auto" is light, and stays "auto" while Light is chosen. Without the dark theme, night stands for dark. */
export const mapColourOptions = (hasDarkTheme: boolean) =>
  labelled(
    hasDarkTheme ? (['light', 'night', 'dark'] as const) : (['light', 'night'] as const),
    (value) => `map_colour_settings_${value}`,
  );

export const shownMapColour = (stored: UserSettings['mapColors'], hasDarkTheme: boolean) => {
  if (stored === 'auto') {
    return 'light';
  }
  return stored === 'dark' && !hasDarkTheme ? 'night' : stored;
};

/** The same in every language. */
export const NOTIFICATION_OPTIONS: SettingOption<string>[] = [
  { value: '0', label: 'OFF' },
  { value: '1', label: 'ON' },
];
