import type { RegisteredDevice } from '../device/registeredDevice';
import { getSSID } from './joinWifi';
import { extractNetworkDetailFromDevice } from './networkDetails';

/** A Wi-Fi on which one of the user's devices is. */
export interface KnownNetwork {
  ssid: string;
  passphrase: string;
  /** The phone is on it now. */
  connected: boolean;
  /** When the phone was last on it, where that is known. */
  connectedDate?: Date;
}

/** What the devices say of their networks. Of several on one network, the first tells its password. */
export const networksOf = (devices: readonly RegisteredDevice[]) =>
  devices
    .map(({ properties }) => ({ ...properties, ...extractNetworkDetailFromDevice(properties) }))
    .filter(({ ssid, passphrase }) => ssid && passphrase)
    .filter(({ ssid }, place, all) => all.findIndex((other) => other.ssid === ssid) === place);

export const knownNetworksOf = async (devices: readonly RegisteredDevice[]): Promise<KnownNetwork[]> => {
  const current = await getSSID();
  return networksOf(devices).map(({ ssid, passphrase }) => ({
    ssid,
    passphrase,
    connected: ssid === current,
  }));
};
