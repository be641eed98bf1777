import type { Wifi } from './wifi';

export const wifi: Wifi = {
  async currentName() {
    throw new Error('A browser does not tell which Wi-Fi network the device has joined');
  },
};
