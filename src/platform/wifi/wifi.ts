import type { NetworkReport } from '../network/network';

export interface WifiAccess {
  name: string;
  passphrase: string;
}

export interface Wifi {
  /** The name of the network that the device has joined. Fails where the system doesn't tell. */
  currentName(): Promise<string>;
  /** The device's own address there. Nothing without one. */
  address(): Promise<string | undefined>;
  /** The same with the mask of the network, also while the device goes over another one. */
  subnet(): Promise<NetworkReport['wifi']>;
  /** The user may have to agree; who doesn't ends it with an error that speaks of the missing "approval". */
  join(network: WifiAccess): Promise<void>;
  leave(name: string): Promise<void>;
  /** Whether the system has nothing stored of it any more. What other applications or the user have stored, it keeps. */
  forget(name: string): Promise<boolean>;
  /** Newer phones leave that to the user. */
  switchOn(isOn: boolean): Promise<void>;
  /**
   * Leads what the application opens from now on over the Wi-Fi, the internet included, also when that network is gone.
   * `wayTo` does it for all that goes to a device.
   */
  lead(isOverWifi: boolean, hasInternet: boolean): Promise<void>;
}
