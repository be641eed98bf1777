import { DeviceType, deviceType } from 'expo-device';
import { Platform, StatusBar } from 'react-native';
import type { Device } from './device';
import { localeIdentifier, preferredLanguages } from './locales';

export const device: Device = {
  os: Platform.OS === 'ios' ? 'ios' : 'android',
  isTablet: () => deviceType === DeviceType.TABLET,
  localeIdentifier,
  preferredLanguages,
  statusBarHeight: () => StatusBar.currentHeight ?? 0,
};
