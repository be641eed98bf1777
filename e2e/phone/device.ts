import { createHash, randomBytes, randomFillSync, randomUUID } from 'node:crypto';
import type { Answers } from './nativeSide';

const WINDOW = { width: 1080, height: 2340, scale: 2.75, fontScale: 1, densityDpi: 440 };
export const GRANTED = { status: 'granted', granted: true, canAskAgain: true, expires: 'never' };
const granted = () => GRANTED;

/** A phone like many others: what it is, and what its owner allows. */
export const device: Answers = {
  AccessibilityInfo: {
    isReduceMotionEnabled: (tell: (isOn: boolean) => void) => tell(false),
    isTouchExplorationEnabled: (tell: (isOn: boolean) => void) => tell(false),
  },
  Appearance: { getColorScheme: () => 'light' },
  AppState: {
    initialAppState: 'active',
    getCurrentAppState: (tell: (state: object) => void) => tell({ app_state: 'active' }),
  },
  DeviceInfo: {
    Dimensions: { windowPhysicalPixels: WINDOW, screenPhysicalPixels: WINDOW },
    isEdgeToEdge: true,
  },
  ExpoApplication: { androidId: 'a1b2', nativeApplicationVersion: '3.0.0', nativeBuildVersion: '1' },
  ExpoAsset: { downloadAsync: (address: string) => address },
  ExpoCrypto: {
    digestStringAsync: (algorithm: string, text: string, { encoding }: { encoding: 'hex' | 'base64' }) =>
      createHash(algorithm.replace('-', '')).update(text).digest(encoding),
    getRandomBytes: randomBytes,
    getRandomValues: (values: Uint8Array) => randomFillSync(values),
    randomUUID,
  },
  ExpoDevice: { isDevice: true, brand: 'google', modelName: 'Pixel 8', osName: 'Android', osVersion: '15' },
  ExpoFontLoader: { getLoadedFonts: () => [] },
  ExpoLocalization: {
    getLocales: () => [
      { languageTag: 'en-US', languageCode: 'en', regionCode: 'US', measurementSystem: 'us' },
    ],
    getCalendars: () => [
      { calendar: 'gregory', timeZone: 'Europe/Oslo', uses24hourClock: true, firstWeekday: 1 },
    ],
  },
  ExpoNotificationPermissionsModule: { getPermissionsAsync: granted, requestPermissionsAsync: granted },
  ExpoPushTokenManager: { getDevicePushTokenAsync: () => 'this-phone' },
  ExponentConstants: {
    manifest: '{"name":"Tovric","slug":"tovric","scheme":"tovric"}',
    executionEnvironment: 'bare',
  },
  I18nManager: { isRTL: false, doLeftAndRightSwapInRTL: true, localeIdentifier: 'en_US' },
  IntentAndroid: { getInitialURL: () => null, canOpenURL: () => true },
  NativeMicrotasksCxx: { queueMicrotask },
  NativePerformanceCxx: { now: () => Date.now(), timeOrigin: () => 0 },
  PictureTurn: { degrees: () => 0 },
  PlatformConstants: {
    Version: 35,
    Release: '15',
    Model: 'Pixel 8',
    Brand: 'google',
    isTesting: false,
    uiMode: 'normal',
  },
  RNCNetInfo: {
    getCurrentState: () => ({
      type: 'wifi',
      isConnected: true,
      isInternetReachable: true,
      details: { isConnectionExpensive: false },
    }),
  },
  SourceCode: { scriptURL: 'file:///bundle/index.android.bundle' },
  StatusBarManager: { HEIGHT: 24, DEFAULT_BACKGROUND_COLOR: 0 },
};
