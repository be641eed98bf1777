import type { BoatRelay } from '../boatRelay/boatRelay';
import type { JoinedNetwork } from '../boatRelay/relayMessages';
import type { Wifi } from './wifi';

/** A browser tells nothing of the device's Wi-Fi, and is on that of the simulated boat where there is one. */
export const createWifi = ({ watchWifi, changeWifi }: BoatRelay): Wifi => {
  let joined: JoinedNetwork | null = null;
  watchWifi((network) => {
    joined = network;
  });
  return {
    async currentName() {
      if (!joined) throw new Error('A browser does not tell which Wi-Fi network the device has joined');
      return joined.name;
    },
    address: async () => joined?.address,
    subnet: async () => joined ?? undefined,
    join: (network) => changeWifi({ wish: 'joinWifi', network }),
    leave: (name) => changeWifi({ wish: 'leaveWifi', name }),
    forget: async () => true,
    switchOn: async () => {},
    lead: async () => {},
  };
};
