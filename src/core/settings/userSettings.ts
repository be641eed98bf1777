import type { AvailableLanguage } from '@/i18n/texts';
import type { GuideKey } from './guideKeys';

export type VerticalUnit = 'feet' | 'meters';
export type TemperatureUnit = 'C' | 'F';
export type SpeedUnit = 'knots' | 'mph' | 'kmh' | 'beaufort' | 'm-s';
export type CoordinatesUnit = 'decimals' | 'dms' | 'ddm';
export type MapColors = 'auto' | 'light' | 'dark' | 'night' | 'contrast';
export type PowerSavingUnit = 'normal' | 'extra' | 'extreme';

/** Decimal texts, not numbers: the range sliders keep them so. */
interface TextRange {
  start: string;
  end: string;
}

export interface WeatherPreferences {
  /** Knots. */
  windSpeed: TextRange;
  /** Metres. */
  waveHeight: TextRange;
  /** Millimetres per hour. */
  rain: TextRange;
  /** Degrees Fahrenheit, like the air's. */
  waterTemperature: TextRange;
  airTemperature: TextRange;
}

export const LineType = { CHAIN: 'chain', ROPE: 'rope', CHAIN_ROPE: 'chain_rope' } as const;
export type AnchorLine = (typeof LineType)[keyof typeof LineType];

export const ANCHOR_ALERT_SETTINGS_FIELD = 'anchorAlertSettings';
export const AnchorAlertSettingsFields = {
  BOAT_LENGTH: 'boatLength',
  WHEN_TO_ALERT: 'whenToAlert',
  ALARM_THRESHOLD: 'alarmThreshold',
  LINE_TYPE: 'lineType',
  SOUND: 'sound',
} as const;

export interface AnchorAlertSettings {
  /** Feet. */
  boatLength: number;
  /** Feet beyond the edge of the anchoring zone; negative before it. */
  whenToAlert: number;
  /** Percent of the phone's battery below which the alarm warns. */
  alarmThreshold: number;
  lineType: AnchorLine;
  /** File name of the alarm sound. */
  sound: string;
}

/** One-time start messages, by the key under which it is kept that they were shown. */
export const InitialMessages = { RussianCharts: 'russianCharts' } as const;

export interface AutoRouteParams {
  /** Knots. */
  averageCruiseSpeed: number;
  /** Metres, like the depth. */
  heightThreshold: number;
  depthThreshold: number;
}

/** 0 not scheduled, -1 cancelled, else the time in milliseconds since 1970. */
export interface NotificationTimes {
  weatherOverlayLocalNotification: number;
  waypointsLocalNotification: number;
  ruroLocalNotification: number;
  trafficLocalNotification: number;
  tailoredWeather: number;
}

/** What the user has agreed to. The order of the fields is the order in which changes are applied. */
export interface UserConsentData {
  hasAcceptedPrivacyPolicy: boolean;
  hasAnalyticsConsent: boolean;
  hasMarketingConsent: boolean;
  hasBoaterFeedbackConsent: boolean;
}

/** Depths in the user's unit. Neither has to be the deeper one. */
export type DepthRangeOfColor = [from: number, to: number];

export interface DepthColorData {
  /** Such as #0099FF. */
  color: string;
  range: DepthRangeOfColor;
}

/** One way to colour the depths, made by the user. */
export interface DepthShadingOption {
  name: string;
  depthColorsData: DepthColorData[];
}

export interface DepthShadingParams {
  customDepthShadingEnabled: boolean;
  /** Of the preset in use. */
  selectedOptionIndex?: number;
  options: DepthShadingOption[];
}

/** What a user has set, synced with the account. */
export interface UserSettings {
  cruisingGuide: boolean;
  mapRotation: boolean;
  aimLine: boolean;
  overrideDeviceAutolock: boolean;
  /** Metres, like the two that follow. */
  mapDepthLimit: number;
  mapHeightLimit: number;
  shallowAreaLimit: number;
  /** Hours of travel. */
  navigationLineDistance: number;
  mapColors: MapColors;
  encOnly: boolean;
  radarEnabled: boolean;
  verticalUnits: VerticalUnit;
  temperatureUnit: TemperatureUnit;
  windUnit: SpeedUnit;
  speedUnit: SpeedUnit;
  coordinatesUnit: CoordinatesUnit;
  autoRouteParams: AutoRouteParams;
  weatherPreferences: WeatherPreferences;
  /** Missing until the user has been asked; earlier versions left fields out. */
  userConsentData?: Partial<UserConsentData>;
  sessionCount: number;
  powerSavingUnit: PowerSavingUnit;
  useSystemLanguage: boolean;
  systemLanguage?: string;
  selectedLanguage: AvailableLanguage;
  routesSavedCount: number;
  routesHintSeenCount: number;
  autoRouteDisclaimerWasShown: boolean;
  brandedOnBoardingSeenCount: number;
  landingModalSeenCount: number;
  bottomsheetModalViewed: boolean;
  weatherPreferencesWasSet: boolean;
  weatherBannerDismissed: boolean;
  weatherVisitsCount: number;
  graphAnimationLaunchCount: number;
  depthShadingParams: DepthShadingParams;
  weatherOverlayHintSeenCount: number;
  notificationScheduledAt: NotificationTimes;
  anchorAlertSettings: AnchorAlertSettings;
  anchorSettingsModalsShown: boolean;
  qzrDocumentationIsUpdated: Record<GuideKey, boolean>;
  initial_messages_displayed: Record<string, boolean>;
}

/** A record as stored or received: keys may be missing, null, outdated or somebody else's. */
export type StoredUserSettings = { [Key in keyof UserSettings]?: UserSettings[Key] | null } & Record<
  string,
  unknown
>;
