import { SERVICE_KEYS, SERVICES_ORIGIN } from './buildSettings';

/** The four brands that this code is built for, and everything in which their builds differ by value. */

export const AppIdentifierType = {
  Tovric: 'orvane-app-native',
  Brivel: 'brivel-app-native',
  Caldrin: 'caldrin-app-native',
  Dovrak: 'dovrak-app-native',
} as const;
export type AppIdentifier = (typeof AppIdentifierType)[keyof typeof AppIdentifierType];

export const AppName = { Tovric: 'Orvane', Brivel: 'Brivel', Caldrin: 'Caldrin', Dovrak: 'Dovrak' } as const;
export type EditionName = (typeof AppName)[keyof typeof AppName];

export interface AccountServiceConfig {
  issuer: string;
  clientId: string;
}

export interface AnalyticsKeys {
  SEGMENT_ACCESSTOKEN_IOS: string;
  SEGMENT_ACCESSTOKEN_ANDROID: string;
  SEGMENT_ACCESSTOKEN_IOS_STAGE: string;
  SEGMENT_ACCESSTOKEN_ANDROID_STAGE: string;
}

export interface EditionIdentity {
  NATIVE_APP_IDENTIFIER: AppIdentifier;
  APP_NAME: EditionName;
  PRIMARY_BRAND_COLOR: string;
  DEFAULT_PRIMARY_COLOR: string;
  BACKGROUND_BRAND_COLOR: string;
  InitialLoadingScreenColors: { Background: string; ProgressBar: string; EmptyBar: string };
  STORE_IDS: { IOS: string; ANDROID: string };
  TOKENS: AnalyticsKeys;
  PRODUCTION_QUARN_CONFIG: AccountServiceConfig;
  STAGING_QUARN_CONFIG: AccountServiceConfig;
  /** The colour behind the launch picture and the icon's foreground. */
  launchBackground: string;
}

const TOKENS: AnalyticsKeys = {
  SEGMENT_ACCESSTOKEN_IOS: SERVICE_KEYS.analytics,
  SEGMENT_ACCESSTOKEN_ANDROID: SERVICE_KEYS.analytics,
  SEGMENT_ACCESSTOKEN_IOS_STAGE: SERVICE_KEYS.analytics,
  SEGMENT_ACCESSTOKEN_ANDROID_STAGE: SERVICE_KEYS.analytics,
};

const accountService = (realm: string): AccountServiceConfig => ({
  issuer: `${SERVICES_ORIGIN}/account-service/${realm}`,
  clientId: SERVICE_KEYS.accountClientId,
});
/** Only one brand has a staging account service of its own. */
const sharedAccountService = {
  PRODUCTION_QUARN_CONFIG: accountService('main'),
  STAGING_QUARN_CONFIG: accountService('main'),
};

const loadingScreen = (ProgressBar: string) => ({ Background: '#FFF', ProgressBar, EmptyBar: '#D9D9D9' });

export const EDITIONS: Record<AppIdentifier, EditionIdentity> = {
  'orvane-app-native': {
    NATIVE_APP_IDENTIFIER: AppIdentifierType.Tovric,
    APP_NAME: AppName.Tovric,
    PRIMARY_BRAND_COLOR: '#1882F9',
    DEFAULT_PRIMARY_COLOR: '#1882F9',
    BACKGROUND_BRAND_COLOR: '#0092E4',
    InitialLoadingScreenColors: loadingScreen('#007BFF'),
    STORE_IDS: { IOS: '1000000001', ANDROID: 'com.tovric.app' },
    TOKENS,
    ...sharedAccountService,
    launchBackground: '#0092E4',
  },
  'brivel-app-native': {
    NATIVE_APP_IDENTIFIER: AppIdentifierType.Brivel,
    APP_NAME: AppName.Brivel,
    PRIMARY_BRAND_COLOR: '#C8102E',
    DEFAULT_PRIMARY_COLOR: '#C8102E',
    BACKGROUND_BRAND_COLOR: '#7A0A1C',
    InitialLoadingScreenColors: loadingScreen('#C8102E'),
    STORE_IDS: { IOS: '1000000002', ANDROID: 'com.brivel.app' },
    TOKENS,
    ...sharedAccountService,
    launchBackground: '#7A0A1C',
  },
  'caldrin-app-native': {
    NATIVE_APP_IDENTIFIER: AppIdentifierType.Caldrin,
    APP_NAME: AppName.Caldrin,
    PRIMARY_BRAND_COLOR: '#00677F',
    DEFAULT_PRIMARY_COLOR: '#00677F',
    BACKGROUND_BRAND_COLOR: '#003A4D',
    InitialLoadingScreenColors: loadingScreen('#00677F'),
    STORE_IDS: { IOS: '1000000003', ANDROID: 'com.caldrin.app' },
    TOKENS,
    ...sharedAccountService,
    launchBackground: '#003A4D',
  },
  'dovrak-app-native': {
    NATIVE_APP_IDENTIFIER: AppIdentifierType.Dovrak,
    APP_NAME: AppName.Dovrak,
    PRIMARY_BRAND_COLOR: '#000',
    DEFAULT_PRIMARY_COLOR: '#000',
    BACKGROUND_BRAND_COLOR: '#202020',
    InitialLoadingScreenColors: { Background: '#000', ProgressBar: '#C9DD0A', EmptyBar: '#808080' },
    STORE_IDS: { IOS: '1000000004', ANDROID: 'com.dovrak.app' },
    TOKENS,
    PRODUCTION_QUARN_CONFIG: accountService('dovrak'),
    STAGING_QUARN_CONFIG: accountService('dovrak-staging'),
    launchBackground: '#000000',
  },
};

/** The edition's own URL scheme. */
export const AppSchemes: Record<AppIdentifier, string> = {
  'orvane-app-native': 'tovric',
  'brivel-app-native': 'brivel',
  'caldrin-app-native': 'caldrin',
  'dovrak-app-native': 'dovrak',
};

/** The brand's web domain. Reserved names: a deployment sets its own. */
export const WebAppLinks: Record<AppIdentifier, string> = {
  'orvane-app-native': 'tovric.example',
  'brivel-app-native': 'brivel.example',
  'caldrin-app-native': 'caldrin.example',
  'dovrak-app-native': 'dovrak.example',
};

/** Port of the chart engine's relay on the phone itself. */
export const RELAY_PORTS: Record<AppIdentifier, number> = {
  'orvane-app-native': 8443,
  'brivel-app-native': 8444,
  'caldrin-app-native': 8446,
  'dovrak-app-native': 8445,
};

export const isEdition = (identifier: string): identifier is AppIdentifier => identifier in EDITIONS;
