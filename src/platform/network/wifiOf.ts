/*
 * Gives the device's own address and subnet mask on a Wi-Fi, and undefined elsewhere or while
 * either of them is missing.
 */
import { type NetInfoState, NetInfoStateType } from '@react-native-community/netinfo';
import type { NetworkReport } from './network';

export const wifiOf = (state: NetInfoState | undefined): NetworkReport['wifi'] => {
  const details = state?.type === NetInfoStateType.wifi ? state.details : undefined;
  const { ipAddress, subnet } = details ?? {};
  return ipAddress && subnet ? { address: ipAddress, subnetMask: subnet } : undefined;
};
