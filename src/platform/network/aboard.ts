import type { BoatRelay } from '../boatRelay/boatRelay';
import type { JoinedNetwork } from '../boatRelay/relayMessages';
import type { Network, NetworkReport } from './network';

/** A browser doesn't tell a Wi-Fi from a cable. A page that is on the simulated boat's Wi-Fi says so. */
export const createNetwork = (own: Network, { watchWifi }: BoatRelay): Network => {
  const listeners = new Set<(report: NetworkReport) => void>();
  let joined: JoinedNetwork | null = null;
  let known: NetworkReport | undefined;

  const amended = (report: NetworkReport): NetworkReport =>
    joined
      ? { ...report, type: 'wifi', wifi: { address: joined.address, subnetMask: joined.subnetMask } }
      : report;
  const tell = () => {
    if (known) {
      const report = amended(known);
      for (const listener of [...listeners]) listener(report);
    }
  };

  return {
    configure(reachabilityAddress) {
      own.configure(reachabilityAddress);
      own.subscribe((report) => {
        known = report;
        tell();
      });
      watchWifi((network) => {
        joined = network;
        tell();
        // Another Wi-Fi may lead to no internet.
        own.check();
      });
    },
    subscribe(listener) {
      listeners.add(listener);
      if (known) listener(amended(known));
      return () => {
        listeners.delete(listener);
      };
    },
    check: async () => amended(await own.check()),
  };
};
