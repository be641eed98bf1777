import type { RegisteredDevice } from '../device/registeredDevice';
import { getSSID } from '../network/joinWifi';
import { extractNetworkDetailFromDevice } from '../network/networkDetails';

/** A Wi-Fi on which one of the user's devices is. */
export interface KnownNetwork {
  ssid: string;
  passphrase: string;
  /** The phone is on it now. */
  connected: boolean;
  /** When the phone was last on it, where that is known. */
  connectedDate?: Date;
}

/** Of several devices on one network, the first tells its password. */
export const knownNetworksOf = async (devices: readonly RegisteredDevice[]): Promise<KnownNetwork[]> => {
  const current = await getSSID();
  return devices
    .map(({ properties }) => extractNetworkDetailFromDevice(properties))
    .filter(({ ssid, passphrase }) => ssid && passphrase)
    .filter(({ ssid }, index, all) => all.findIndex((other) => other.ssid === ssid) === index)
    .map(({ ssid, passphrase }) => ({ ssid, passphrase, connected: ssid === current }));
};

/** A network to join, as the user has chosen it or its code names it. */
export type JoinedNetwork = Partial<Pick<KnownNetwork, 'ssid' | 'passphrase'>>;

/** What the screens get that scan a network. Without one, they scan what the phone is on. */
export type ScanParams = JoinedNetwork & { manualConnect: boolean };
export const scanParams = (network?: JoinedNetwork): ScanParams =>
  network
    ? { ssid: network.ssid, passphrase: network.passphrase, manualConnect: false }
    : { manualConnect: true };
