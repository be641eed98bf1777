import { errorMessageOf } from '@/core/errorMessage';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { cancelled, delay, retryWithBackoff, retryWithErrorPromise } from '@/measures/time';
import { detectedUnitIn } from '../../device/detectedUnit';
import { requestDeviceDetailsCommand } from '../../link/unitQueries';
import { sendWebsocketCommandToMfd } from '../../link/unitSocket';
import { prepareConnectToNetwork } from '../../network/joinWifi';
import { scanNetworkForMFDs } from '../../network/monitor/monitor';
import type { NetworkDetails } from '../../network/networkDetails';
import { leadOverWifi } from '../../network/wifiManager';
import { getDeviceDetails, setError } from '../../registry/addingState';
import {
  isAskedOnItsWifi,
  pushPostScanAndRegistrationScreen,
  registerFromCode,
  updateMfdWithRequestedDetails,
} from '../chartplotterFlow';
import { joinNetwork } from '../joinNetwork';
import { scanNetworkForAdditionalDevices } from '../scanning';
import { deviceIn } from '../unitIdentity';

/** Milliseconds that the unit has for its answer, and between two questions. */
const PATIENCE = 5000;
const PAUSE = 2000;

const askUnit = async (address: string, signal: AbortSignal) => {
  const answer = await retryWithErrorPromise(
    3,
    () => sendWebsocketCommandToMfd(address, requestDeviceDetailsCommand, PATIENCE),
    () => (signal.aborted ? Promise.reject(cancelled()) : delay(PAUSE)),
  );
  const unit = detectedUnitIn({ ...deviceIn(JSON.parse(answer)), IP: address });
  if (!unit) {
    throw new Error('the response of request device cmd do not include Device?');
  }
  return unit;
};

/** Asks the unit who it is, and looks for others on its Wi-Fi. */
const meetUnit =
  (network: NetworkDetails, address: string, signal: AbortSignal): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await retryWithBackoff(2, () => dispatch(joinNetwork(network, signal)), 500, signal);
    const unit = await askUnit(address, signal);
    if (!signal.aborted) {
      dispatch(updateMfdWithRequestedDetails(unit));
      dispatch(scanNetworkForMFDs());
      await dispatch(scanNetworkForAdditionalDevices());
    }
  };

const fail =
  (error: unknown): AppThunk =>
  (dispatch) => {
    const reason = `OS denied WIFI connection & or credentials where rejected, error = ${errorMessageOf(error)}`;
    dispatch(setError(new Error(reason)));
    navigationUtils.navigate('MfdConnectionFailureScreen');
  };

/**
 * Registers the unit of the flow, over its own Wi-Fi if it has to be asked there. It ends with the screen that shows it:
 * whoever has gone back wants nothing registered any more, and no page to open. Answers whether it has led on.
 */
export const connectAndRegister =
  (signal: AbortSignal): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const details = getDeviceDetails(getState());
    if (!isAskedOnItsWifi(details)) {
      dispatch(registerFromCode());
      return true;
    }
    const { ssid = '', passphrase = '', ip = '' } = details;
    try {
      if (!(await prepareConnectToNetwork({ ssid }))) {
        // The user removes old settings first, and comes back then.
        if (!signal.aborted) navigationUtils.goBack();
        return false;
      }
      await dispatch(meetUnit({ ssid, passphrase }, ip, signal));
    } catch (error) {
      if (!signal.aborted) {
        dispatch(fail(error));
        return false;
      }
    }
    if (signal.aborted) {
      // The phone may be there by now, and needs its way to the internet again.
      leadOverWifi(false);
      return false;
    }
    dispatch(pushPostScanAndRegistrationScreen());
    return true;
  };
