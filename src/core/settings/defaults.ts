import { AvailableLanguages } from '@/i18n/texts';
import { isRecord } from '@/platform/isRecord';
import type { GuideKey } from './guideKeys';
import type {
  AnchorAlertSettings,
  CoordinatesUnit,
  SpeedUnit,
  TemperatureUnit,
  UserSettings,
  VerticalUnit,
  WeatherPreferences,
} from './userSettings';

/** A country that is no text, or that the list lacks, has the value of every other country. */
const isOneOf = (countries: string[], country: unknown) =>
  typeof country === 'string' && countries.includes(country.toLowerCase());

export const getDefaultVerticalUnits = (country?: unknown): VerticalUnit =>
  isOneOf(['us'], country) ? 'feet' : 'meters';
export const getDefaultTemperatureUnit = (country?: unknown): TemperatureUnit =>
  isOneOf(['us', 'bz', 'bs', 'ky', 'pw'], country) ? 'F' : 'C';
export const getDefaultWindUnit = (country?: unknown): SpeedUnit =>
  isOneOf(['us'], country) ? 'mph' : 'knots';
export const getDefaultSpeedUnit = (): SpeedUnit => 'knots';
export const getDefaultCoordinatesUnit = (): CoordinatesUnit => 'decimals';

export const defaultWeatherPreferences: WeatherPreferences = {
  windSpeed: { start: '0', end: '64' },
  waveHeight: { start: '0', end: '14' },
  rain: { start: '0', end: '50' },
  waterTemperature: { start: '32', end: '75' },
  airTemperature: { start: '0', end: '120' },
};

export const defaultAnchorAlertSettings: AnchorAlertSettings = {
  boatLength: 30,
  whenToAlert: 0,
  alarmThreshold: 10,
  lineType: 'chain',
  sound: 'sound_1.mp3',
};

const noGuideUpdated: Record<GuideKey, boolean> = {
  chart: false,
  tracks: false,
  instrumentsBar: false,
  waypointsRoutes: false,
  sideScan: false,
  downScan: false,
  audioController: false,
  radar: false,
  ipCamera: false,
  instruments: false,
  echo: false,
  autopilotController: false,
  tidesAndCurrents: false,
};

export const defaultSettings = (country?: unknown): UserSettings => ({
  cruisingGuide: false,
  mapRotation: true,
  aimLine: true,
  overrideDeviceAutolock: true,
  mapDepthLimit: 10,
  mapHeightLimit: 30,
  shallowAreaLimit: 5,
  navigationLineDistance: 1,
  mapColors: 'auto',
  encOnly: false,
  radarEnabled: false,
  verticalUnits: getDefaultVerticalUnits(country),
  temperatureUnit: getDefaultTemperatureUnit(country),
  windUnit: getDefaultWindUnit(country),
  speedUnit: getDefaultSpeedUnit(),
  coordinatesUnit: getDefaultCoordinatesUnit(),
  autoRouteParams: { averageCruiseSpeed: 5, heightThreshold: 1, depthThreshold: 1.5 },
  weatherPreferences: defaultWeatherPreferences,
  sessionCount: 0,
  powerSavingUnit: 'normal',
  useSystemLanguage: true,
  systemLanguage: undefined,
  selectedLanguage: AvailableLanguages.en,
  routesSavedCount: 0,
  routesHintSeenCount: 0,
  autoRouteDisclaimerWasShown: false,
  brandedOnBoardingSeenCount: 0,
  landingModalSeenCount: 0,
  bottomsheetModalViewed: false,
  weatherPreferencesWasSet: false,
  weatherBannerDismissed: false,
  weatherVisitsCount: 0,
  graphAnimationLaunchCount: 0,
  depthShadingParams: { customDepthShadingEnabled: false, selectedOptionIndex: undefined, options: [] },
  weatherOverlayHintSeenCount: 0,
  notificationScheduledAt: {
    weatherOverlayLocalNotification: 0,
    waypointsLocalNotification: 0,
    ruroLocalNotification: 0,
    trafficLocalNotification: 0,
    tailoredWeather: 0,
  },
  anchorAlertSettings: defaultAnchorAlertSettings,
  anchorSettingsModalsShown: false,
  qzrDocumentationIsUpdated: noGuideUpdated,
  initial_messages_displayed: {},
});

/**
 * A stored setting. One that is missing takes its default, and so does each field of a record, which an older version may
 * have stored without it. Lists stay as they are.
 */
export const filled = (stored: unknown, usual: unknown): unknown => {
  if (!isRecord(usual)) {
    return stored ?? usual;
  }
  const fields = isRecord(stored) ? Object.entries(stored) : [];
  return {
    ...usual,
    ...Object.fromEntries(fields.map(([name, value]) => [name, filled(value, usual[name])])),
  };
};
