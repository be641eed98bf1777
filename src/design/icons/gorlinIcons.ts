/*
 * Names the icons of the application as constants and merges them with the font icons into one
 * lookup. The union types at the end are derived from the objects, so a new entry widens them by
 * itself. Two of them also key svgIconTable, so an illustration or multicolour icon added here
 * without an SVG text there fails to compile.
 */
import { GorlinFontIcons } from './fontIcons';

export const IllustrationIcons = {
  moon_1of4: 'moon_1of4',
  moon_2of4: 'moon_2of4',
  moon_3of4: 'moon_3of4',
  moon_4of4: 'moon_4of4',
  moon_waning_crescent: 'moon_waning_crescent',
  moon_waning_gibbous: 'moon_waning_gibbous',
  moon_waxxing_crescent: 'moon_waxxing_crescent',
  moon_waxxing_gibbous: 'moon_waxxing_gibbous',
  weather_clear: 'weather_clear',
  weather_cloud: 'weather_cloud',
  weather_fog: 'weather_fog',
  weather_hail: 'weather_hail',
  weather_light_rain: 'weather_light_rain',
  weather_rain: 'weather_rain',
  weather_showers: 'weather_showers',
  weather_snow: 'weather_snow',
  weather_snow_rain: 'weather_snow_rain',
  weather_wind: 'weather_wind',
} as const;

/**
 * The values, not the keys, are what svgIconTable is looked up by: `WifiLow` stands for
 * 'wifi-low'. In the merged object the later spread wins, so a key that repeats one of the font
 * icons would replace it silently.
 */
export const MultiColorIcons = {
  RotationMarkerUser: 'rotation-marker-user',
  RotationMarkerNorth: 'rotation-marker-north',
  RotationMarkerCourse: 'rotation-marker-course',
  RotationMarkerHeading: 'rotation-marker-heading',
  WifiLow: 'wifi-low',
  WifiMedium: 'wifi-medium',
  SignalLow: 'signal-low',
  SignalMedium: 'signal-medium',
  VolumeMin: 'volume-min',
  VolumeMute: 'volume-mute',
  VolumeUnmute: 'volume-unmute',
  VolumeZero: 'volume-zero',
  Transfer: 'transfer',
  Bookmark: 'bookmark',
  SavedBookmark: 'saved-bookmark',
  IpCamera: 'ip-camera',
  ReorderHandle: 'reorder-handle',
} as const;

/** Every icon of the application, in the order in which a showcase lists them. */
export const GorlinIcons = { ...GorlinFontIcons, ...IllustrationIcons, ...MultiColorIcons } as const;

export type IllustrationIconName = (typeof IllustrationIcons)[keyof typeof IllustrationIcons];
export type MultiColorIconName = (typeof MultiColorIcons)[keyof typeof MultiColorIcons];
export type GorlinIconsType = (typeof GorlinIcons)[keyof typeof GorlinIcons];
