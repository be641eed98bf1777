import { getConnectivity } from '@/core/deviceState/connectivity';
import type { AppThunk } from '@/core/store/types';
import { isConnectedToWifi, reachNetwork } from '../network/joinWifi';
import type { NetworkDetails } from '../network/networkDetails';
import { leadOverWifi } from '../network/wifiManager';

/** Brings the phone to the network of a unit. Answers whether it was elsewhere before. */
export const joinNetwork =
  (network: NetworkDetails, signal: AbortSignal): AppThunk<Promise<boolean>> =>
  async (_dispatch, getState) => {
    if (!(await isConnectedToWifi(network))) {
      await reachNetwork(network, signal);
      return true;
    }
    // Android goes over mobile data where a Wi-Fi leads to no internet.
    if (getConnectivity(getState()).type !== 'wifi') leadOverWifi(true);
    return false;
  };
