import NetInfo, { NetInfoStateType } from '@react-native-community/netinfo';
import type { Wifi } from './wifi';

export const wifi: Wifi = {
  async currentName() {
    const state = await NetInfo.fetch(NetInfoStateType.wifi);
    const name = state.type === NetInfoStateType.wifi && state.details.ssid;
    if (!name) {
      throw new Error('The system does not tell which Wi-Fi network the device has joined');
    }
    return name;
  },
};
