import { DEBUG_MOCK_WIFI } from '@/core/developer/switches';
import { errorMessageOf } from '@/core/errorMessage';
import { devLog } from '@/core/liveLog/developmentLog';
import { cancelled, retryWithBackoff } from '@/measures/time';
import { platform } from '@/platform';

/** Up to its last dot, an address names the network. */
export const prefixOf = (address: string) => address.slice(0, address.lastIndexOf('.') + 1);

interface WifiManager {
  forceLocalNetworkTraffic(isOverWifi: boolean, hasNoInternet: boolean): Promise<void>;
  connectToProtectedSSID(ssid: string, passphrase: string): Promise<void>;
  getCurrentWifiSSID(): Promise<string>;
  disconnectFromSSID(ssid: string): Promise<void>;
  setEnabled(isEnabled: boolean): Promise<void>;
  getIp(): Promise<string | undefined>;
  /** Whether the phone has no settings for that network any more, which might be old ones. */
  ensureWifiNetworkRemoved(ssid: string): Promise<boolean>;
}

const readAddress = async () => {
  const address = await platform().wifi.address();
  if (!address) {
    throw new Error('The phone has no address on the Wi-Fi yet');
  }
  return address;
};

/** The system asks its user first. A refusal is no failure that one tries to get around. */
const join = async (name: string, passphrase: string) => {
  try {
    await platform().wifi.join({ name, passphrase });
  } catch (error) {
    throw errorMessageOf(error).includes('approval') ? cancelled() : error;
  }
};

const phoneManager: WifiManager = {
  forceLocalNetworkTraffic: (isOverWifi, hasNoInternet) => platform().wifi.lead(isOverWifi, !hasNoInternet),
  connectToProtectedSSID: join,
  getCurrentWifiSSID: () => platform().wifi.currentName(),
  disconnectFromSSID: (ssid) => platform().wifi.leave(ssid),
  setEnabled: (isEnabled) => platform().wifi.switchOn(isEnabled),
  // An iPhone has joined a network before it has an address there.
  getIp: () =>
    platform().device.os === 'ios' ? retryWithBackoff(3, readAddress) : platform().wifi.address(),
  ensureWifiNetworkRemoved: (ssid) => platform().wifi.forget(ssid),
};

const NO_NETWORK = 'MockWifi';
let mockNetwork = NO_NETWORK;

/** For a developer's table, where no unit has a Wi-Fi. */
const mockManager: WifiManager = {
  forceLocalNetworkTraffic: async (...flags) => devLog('forceLocalNetworkTraffic', ...flags),
  async connectToProtectedSSID(ssid) {
    mockNetwork = ssid;
  },
  getCurrentWifiSSID: async () => mockNetwork,
  async disconnectFromSSID() {
    mockNetwork = NO_NETWORK;
  },
  setEnabled: async (isEnabled) => devLog('setEnabled', isEnabled),
  getIp: async () => '127.0.0.1',
  ensureWifiNetworkRemoved: async () => true,
};

const manager = DEBUG_MOCK_WIFI ? mockManager : phoneManager;
export const {
  forceLocalNetworkTraffic,
  connectToProtectedSSID,
  getCurrentWifiSSID,
  disconnectFromSSID,
  setEnabled,
  getIp,
  ensureWifiNetworkRemoved,
} = manager;

export const turnOnWifiAdapter = () => setEnabled(true);

/** Any address of the network, for a search through all of them. */
export const getSubNetFromCurrentWifi = async () => {
  const address = await getIp();
  return address && `${prefixOf(address)}0`;
};

export const prepareConnectToSSID = async (ssid: string) => {
  await turnOnWifiAdapter();
  return ensureWifiNetworkRemoved(ssid);
};
