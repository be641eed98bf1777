import { errorMessageOf } from '@/core/errorMessage';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { cancelled, delay, retryWithBackoff, retryWithErrorPromise } from '@/measures/time';
import { detectedUnitIn } from '../../device/detectedUnit';
import { DeviceFamily } from '../../device/vocabulary';
import { deviceIn, requestDeviceDetailsCommand } from '../../link/unitQueries';
import { sendWebsocketCommandToMfd } from '../../link/unitSocket';
import { joinNetwork, prepareConnectToNetwork } from '../../network/joinWifi';
import { scanNetworkForMFDs } from '../../network/monitor/monitor';
import type { NetworkDetails } from '../../network/networkDetails';
import { leadOverWifi } from '../../network/wifiManager';
import { getDeviceDetails, setError } from '../../registry/addingState';
import { bringDevices } from '../bringDevices';
import {
  isAskedOnItsWifi,
  pushPostScanAndRegistrationScreen,
  registerFromCode,
  updateMfdWithRequestedDetails,
} from '../chartplotterFlow';
import { scanNetworkForAdditionalDevices } from '../scanning';

/** Milliseconds between two questions. */
const PAUSE = 2000;

/** What the kinds of units want of the phone. */
interface Manner {
  /** How often the phone tries again to join. */
  retries: number;
  /** Milliseconds after which the unit can be asked, and that it has for its answer. */
  settling: number;
  patience: number;
  failure: string;
}
const CHARTPLOTTER: Manner = {
  retries: 2,
  settling: 0,
  patience: 5000,
  failure: 'MfdConnectionFailureScreen',
};
const SAILING_PROCESSOR: Manner = {
  retries: 3,
  settling: 2000,
  patience: 2000,
  failure: 'LorvexConnectionFailureScreen',
};

const askUnit = async (address: string, patience: number, signal: AbortSignal) => {
  const answer = await retryWithErrorPromise(
    3,
    () => sendWebsocketCommandToMfd(address, requestDeviceDetailsCommand, patience),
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
  (
    network: NetworkDetails,
    address: string,
    { retries, settling, patience }: Manner,
    signal: AbortSignal,
  ): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await retryWithBackoff(retries, () => dispatch(joinNetwork(network, signal)), 500, signal);
    await delay(settling);
    const unit = await askUnit(address, patience, signal);
    if (!signal.aborted) {
      dispatch(updateMfdWithRequestedDetails(unit));
      dispatch(scanNetworkForMFDs());
      await dispatch(scanNetworkForAdditionalDevices());
    }
  };

const fail =
  (error: unknown, screen: string): AppThunk =>
  (dispatch) => {
    const reason = `OS denied WIFI connection & or credentials where rejected, error = ${errorMessageOf(error)}`;
    dispatch(setError(new Error(reason)));
    navigationUtils.navigate(screen);
  };

/**
 * Registers the unit of the flow, over its own Wi-Fi if it has to be asked there. It ends with the screen that shows it:
 * whoever has gone back wants nothing registered any more, and no page to open. Answers whether it has led on.
 */
export const connectAndRegister =
  (signal: AbortSignal): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    await dispatch(bringDevices());
    if (signal.aborted) {
      return false;
    }
    const details = getDeviceDetails(getState());
    if (!isAskedOnItsWifi(details)) {
      dispatch(registerFromCode());
      return true;
    }
    const { ssid = '', passphrase = '', ip = '', os_family } = details;
    const manner = os_family === DeviceFamily.LORVEX ? SAILING_PROCESSOR : CHARTPLOTTER;
    try {
      if (!(await prepareConnectToNetwork({ ssid }))) {
        // The user removes old settings first, and comes back then.
        if (!signal.aborted) navigationUtils.goBack();
        return false;
      }
      await dispatch(meetUnit({ ssid, passphrase }, ip, manner, signal));
      if (!signal.aborted) {
        dispatch(pushPostScanAndRegistrationScreen());
        return true;
      }
    } catch (error) {
      if (!signal.aborted) dispatch(fail(error, manner.failure));
    }
    // The phone may be there by now, and needs its way to the internet again: the user may ask for help.
    leadOverWifi(false);
    return false;
  };
