import { nativeBuildVersion } from 'expo-application';
import { getBrightnessAsync } from 'expo-brightness';
import { DeviceType, deviceName, deviceType, isDevice, modelName, osVersion } from 'expo-device';
import { Dimensions, Platform, StatusBar } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import { byWindow } from './byWindow';
import type { Device } from './device';
import { localeIdentifier, preferredLanguages, uses24HourClock } from './locales';

/** An ordinary status bar, in points. */
const STATUS_BAR_HEIGHT = 24;

/** Older versions of Android tell a window's height without the system's bars, behind which we draw. */
const byScreen: typeof byWindow = {
  isTablet: () => deviceType === DeviceType.TABLET,
  screenSize: () => {
    const { width, height } = Dimensions.get('screen');
    return { width, height };
  },
};

export const device: Device = {
  ...(Platform.OS === 'ios' ? byWindow : byScreen),
  name: () => deviceName ?? modelName ?? 'Phone',
  isEmulator: !isDevice,
  os: Platform.OS === 'ios' ? 'ios' : 'android',
  hasNotch: () => (initialWindowMetrics?.insets.top ?? 0) > STATUS_BAR_HEIGHT,
  brightness: getBrightnessAsync,
  localeIdentifier,
  preferredLanguages,
  uses24HourClock,
  buildNumber: () => nativeBuildVersion ?? '',
  systemVersion: () => Number.parseInt(osVersion ?? '', 10),
  statusBarHeight: () => StatusBar.currentHeight ?? 0,
};
