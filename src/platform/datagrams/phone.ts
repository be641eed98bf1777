import Constants from 'expo-constants';
import { Platform } from 'react-native';
import { startLater } from '../startLater';
import type { Datagrams } from './datagrams';

export const datagrams: Datagrams = {
  hearsGroups: Platform.OS !== 'ios' || Constants.expoConfig?.extra?.hearsGroups === true,
  hear: (group, listener) => startLater(async () => (await import('./native')).hear(group, listener)),
};
