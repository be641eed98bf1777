import { getAndroidId, getIosIdForVendorAsync } from 'expo-application';
import { brand, designName, modelId, modelName, osName } from 'expo-device';
import { Platform } from 'react-native';
import type { Identity } from './identity';

export const identity: Identity = {
  systemName: osName ?? Platform.OS,
  brand: brand ?? '',
  model: modelName ?? '',
  deviceId: modelId ?? designName ?? '',
  uniqueId: async () => (Platform.OS === 'ios' ? ((await getIosIdForVendorAsync()) ?? '') : getAndroidId()),
};
