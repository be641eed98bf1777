import type { KnownNetwork } from '../network/knownNetworks';

/** A network to join, as the user has chosen it or its code names it. */
export type JoinedNetwork = Partial<Pick<KnownNetwork, 'ssid' | 'passphrase'>>;

/** What the screens get that scan a network. Without one, they scan what the phone is on. */
export type ScanParams = JoinedNetwork & { manualConnect: boolean };
export const scanParams = (network?: JoinedNetwork): ScanParams =>
  network
    ? { ssid: network.ssid, passphrase: network.passphrase, manualConnect: false }
    : { manualConnect: true };
