import { nativeBuildVersion } from 'expo-application';
import { getBrightnessAsync } from 'expo-brightness';
import { deviceName, isDevice, modelName, osVersion } from 'expo-device';
import { Platform, StatusBar } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import type { Device } from './device';
import { localeIdentifier, preferredLanguages, uses24HourClock } from './locales';
import { room } from './room';
import { hasTabletsRoom } from './tabletsRoom';

/** An ordinary status bar, in points. */
const STATUS_BAR_HEIGHT = 24;

export const device: Device = {
  name: () => deviceName ?? modelName ?? 'Phone',
  isEmulator: !isDevice,
  os: Platform.OS === 'ios' ? 'ios' : 'android',
  isTablet: () => hasTabletsRoom(room.size()),
  screenSize: room.size,
  onResize: room.onChange,
  hasNotch: () => (initialWindowMetrics?.insets.top ?? 0) > STATUS_BAR_HEIGHT,
  brightness: getBrightnessAsync,
  localeIdentifier,
  preferredLanguages,
  uses24HourClock,
  buildNumber: () => nativeBuildVersion ?? '',
  systemVersion: () => Number.parseInt(osVersion ?? '', 10),
  statusBarHeight: () => StatusBar.currentHeight ?? 0,
};
