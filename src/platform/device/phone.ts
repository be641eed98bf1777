import { nativeBuildVersion } from 'expo-application';
import { getBrightnessAsync } from 'expo-brightness';
import { DeviceType, deviceName, deviceType, isDevice, modelName, osVersion } from 'expo-device';
import { Dimensions, Platform, StatusBar } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import type { Device } from './device';
import { localeIdentifier, preferredLanguages, uses24HourClock } from './locales';

/** An ordinary status bar, in points. */
const STATUS_BAR_HEIGHT = 24;

export const device: Device = {
  name: () => deviceName ?? modelName ?? 'Phone',
  isEmulator: !isDevice,
  os: Platform.OS === 'ios' ? 'ios' : 'android',
  isTablet: () => deviceType === DeviceType.TABLET,
  hasNotch: () => (initialWindowMetrics?.insets.top ?? 0) > STATUS_BAR_HEIGHT,
  screenSize: () => {
    const { width, height } = Dimensions.get('screen');
    return { width, height };
  },
  brightness: getBrightnessAsync,
  localeIdentifier,
  preferredLanguages,
  uses24HourClock,
  buildNumber: () => nativeBuildVersion ?? '',
  systemVersion: () => Number.parseInt(osVersion ?? '', 10),
  statusBarHeight: () => StatusBar.currentHeight ?? 0,
};
