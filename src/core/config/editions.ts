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
type EditionName = (typeof AppName)[keyof typeof AppName];

interface AccountServiceConfig {
  issuer: string;
  clientId: string;
}

interface AnalyticsKeys {
  SEGMENT_ACCESSTOKEN_IOS: string;
  SEGMENT_ACCESSTOKEN_ANDROID: string;
  SEGMENT_ACCESSTOKEN_IOS_STAGE: string;
  SEGMENT_ACCESSTOKEN_ANDROID_STAGE: string;
}

interface EditionIdentity {
  NATIVE_APP_IDENTIFIER: AppIdentifier;
  APP_NAME: EditionName;
  PRIMARY_BRAND_COLOR: string;
  /** The same, where it carries text or is text. */
  DEFAULT_PRIMARY_COLOR: string;
  BACKGROUND_BRAND_COLOR: string;
  InitialLoadingScreenColors: { Background: string; ProgressBar: string; EmptyBar: string };
  STORE_IDS: { IOS: string; ANDROID: string };
  TOKENS: AnalyticsKeys;
  PRODUCTION_QUARN_CONFIG: AccountServiceConfig;
  STAGING_QUARN_CONFIG: AccountServiceConfig;
  /** The project at the marketing platform; a build may be given another. */
  marketing: { projectToken: string; apiToken: string };
  /** The colour behind the launch picture and in the application's icon, and that of the mark on it. */
  launchBackground: string;
  launchInk: string;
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
    DEFAULT_PRIMARY_COLOR: '#0D6EDE',
    BACKGROUND_BRAND_COLOR: '#0092E4',
    InitialLoadingScreenColors: loadingScreen('#007BFF'),
    STORE_IDS: { IOS: '1000000001', ANDROID: 'com.tovric.app' },
    TOKENS,
    ...sharedAccountService,
    marketing: {
      projectToken: '4f2b8e6a-0d37-4c91-a5e8-2b7f1c09d364',
      apiToken: 'k7v2m9q4x1z8c5b3n6w0r2t7y4u9p1s8d5f3g6h0j2l7a4e9i1o8k5m2q7w4x9c3',
    },
    launchBackground: '#0092E4',
    launchInk: '#FFFFFF',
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
    marketing: {
      projectToken: '2c6f8a0e-7b15-4d93-a0c8-e4b9d1f7c560',
      apiToken: 'g2h5j8k1l4z7x0c3v6b9n2m5q8w1e4r7t0y3u6i9o2p5a8s1d4f7g0h3j6k9l2z5',
    },
    launchBackground: '#7A0A1C',
    launchInk: '#FFFFFF',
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
    marketing: {
      projectToken: '0a9d4c7e-3f12-4b86-9e70-a1c5d8f2b3e6',
      apiToken: 'z5q2w8e1r4t7y0u3i6o9p2a5s8d1f4g7h0j3k6l9m2n5b8v1c4x7z0q3w6e9r2t5',
    },
    launchBackground: '#003A4D',
    launchInk: '#FFFFFF',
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
    marketing: {
      projectToken: '6d0c2e9f-a471-4b3e-8c05-f9a2d6e1b074',
      apiToken: 'c4v7b0n3m6q9w2e5r8t1y4u7i0o3p6a9s2d5f8g1h4j7k0l3z6x9c2v5b8n1m4q7',
    },
    launchBackground: '#000000',
    launchInk: '#C9DD0A',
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
