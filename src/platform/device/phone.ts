import { getBrightnessAsync } from 'expo-brightness';
import { DeviceType, deviceType } from 'expo-device';
import { Dimensions, Platform, StatusBar } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import type { Device } from './device';
import { localeIdentifier, preferredLanguages } from './locales';

/** An ordinary status bar, in points. */
const STATUS_BAR_HEIGHT = 24;

export const device: Device = {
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
  statusBarHeight: () => StatusBar.currentHeight ?? 0,
};
