import type { JoinedNetwork } from '../boatRelay/relayMessages';
import type { Datagrams } from '../datagrams/datagrams';
import type { MotorBridge } from '../motorBridge/motorBridge';
import type { NearbyServices } from '../nearbyServices/nearbyServices';
import type { ListenTcp } from '../tcp/listenTcp';
import type { ConnectTcp } from '../tcp/tcp';
import type { WatchLink } from '../watchLink/watchLink';
import type { Wifi } from '../wifi/wifi';

/** What a phone can do on the networks of a boat, such as the simulated one: `new BoatNetwork().phone('skerry')`. */
export interface Aboard {
  connectTcp: ConnectTcp;
  listenTcp: ListenTcp;
  datagrams: Datagrams;
  nearbyServices: NearbyServices;
  motorBridge: MotorBridge;
  watchLink: WatchLink;
  wifi: Wifi;
  watch(onChange: (joined: JoinedNetwork | null) => void): () => void;
}

/** Nobody is near. */
export const ashore: Omit<Aboard, 'wifi' | 'watch' | 'motorBridge' | 'watchLink'> = {
  connectTcp: ({ address }, { onEnd }) => {
    let isClosed = false;
    Promise.resolve().then(() => isClosed || onEnd(new Error(`Nothing answers at ${address}`)));
    return {
      send: async () => {},
      close: () => {
        isClosed = true;
      },
    };
  },
  listenTcp: async () => ({ port: 1, close() {} }),
  datagrams: { hearsGroups: true, hear: () => () => {} },
  nearbyServices: { browse: () => () => {}, publish: async () => async () => {} },
};
