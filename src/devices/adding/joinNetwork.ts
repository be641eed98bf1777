import { getConnectivity } from '@/core/deviceState/connectivity';
import { errorMessageOf } from '@/core/errorMessage';
import type { AppThunk } from '@/core/store/types';
import { CONNECTION_FAILED, connectToNetwork, getSSID, isConnectedToWifi } from '../network/joinWifi';
import type { NetworkDetails } from '../network/networkDetails';
import { getIp, leadOverWifi } from '../network/wifiManager';

/** A phone that may not know where it is doesn't tell on which Wi-Fi it is. Then only the unit's answer does. */
const isOnNamelessWifi = async () =>
  (await getSSID()) === undefined && (await getIp().catch(() => undefined)) !== undefined;

/** Brings the phone to the network of a unit. Answers whether it was elsewhere before. */
export const joinNetwork =
  (network: NetworkDetails, signal: AbortSignal): AppThunk<Promise<boolean>> =>
  async (_dispatch, getState) => {
    if (!(await isConnectedToWifi(network))) {
      try {
        await connectToNetwork(network, signal);
      } catch (error) {
        if (errorMessageOf(error) !== CONNECTION_FAILED || !(await isOnNamelessWifi())) throw error;
        leadOverWifi(true);
      }
      return true;
    }
    // Android goes over mobile data where a Wi-Fi leads to no internet.
    if (getConnectivity(getState()).type !== 'wifi') leadOverWifi(true);
    return false;
  };
