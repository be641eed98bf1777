import { dialog } from '@/core/dialogs/dialog';
import { devWarn } from '@/core/liveLog/developmentLog';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk, RootState } from '@/core/store/types';
import { randomUuid } from '@/platform/randomUuid';
import type { RegisteredDevice } from '../device/registeredDevice';
import { getDetectedMfdIp } from '../network/devicesMonitorState';
import { isConnectedToWifi } from '../network/joinWifi';
import { scanNetworkForMFDs } from '../network/monitor/monitor';
import { waitForUnit } from '../network/monitor/waitForUnit';
import { getDeviceNetworkDetails } from '../network/networkDetails';
import { getDeviceById } from '../registry/registrySelectors';
import { getMfdMirroringSessionID, mfdMirroringSession } from './mirroringState';

const CONNECTING_SCREEN = 'MfdMirroringConnectingScreen';
const MIRRORING_SCREEN = 'MfdMirroringContainerScreen';

/** Seconds for which we look for the unit. */
const LONGEST_WAIT = 15;

export const startMirroring = () => mfdMirroringSession.started(randomUuid());
const stopMirroring = mfdMirroringSession.stopped;

/** The unit is there. Leaving its screen leads back to where mirroring was asked for. */
const onFoundMfdIpAndStartMirroring =
  (mfd: RegisteredDevice, mfdIp: string): AppThunk =>
  () => {
    const open =
      navigationUtils.getCurrentRoute() === CONNECTING_SCREEN
        ? navigationUtils.replace
        : navigationUtils.navigate;
    open(MIRRORING_SCREEN, { mfd, mfdIp });
  };

/** Shows the screen of a registered chartplotter of the operating-system family, on whose Wi-Fi the phone may not be yet. */
export const startMfdMirroringWithId =
  (localId: string, id?: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const key = localId || id;
    const mfd = getDeviceById(getState(), key);
    const network = mfd && getDeviceNetworkDetails(mfd);
    if (!network) {
      dialog(`can not got detail from mfd id ${key}`);
      return;
    }
    const { payload } = dispatch(startMirroring());
    const ip = getDetectedMfdIp(mfd.serial_number, getState());
    if (ip !== undefined) {
      dispatch(onFoundMfdIpAndStartMirroring(mfd, ip));
      return;
    }
    const isConnected = await isConnectedToWifi(network);
    // A second press has begun anew meanwhile.
    if (getMfdMirroringSessionID(getState()) === payload.sessionId) {
      navigationUtils.push(CONNECTING_SCREEN, { mfd, isConnectedToWifi: isConnected });
    }
  };

const whileMirroring = (getState: () => RootState) => {
  const sessionId = getMfdMirroringSessionID(getState());
  return () => sessionId !== undefined && getMfdMirroringSessionID(getState()) === sessionId;
};

/** Looks where the unit is on the phone's network. Nothing if it isn't found there, or the user has left meanwhile. */
export const findMirroredUnit =
  (mfd: RegisteredDevice): AppThunk<Promise<string | undefined>> =>
  (dispatch, getState) => {
    dispatch(scanNetworkForMFDs());
    return dispatch(waitForUnit(mfd.serial_number, LONGEST_WAIT, whileMirroring(getState)));
  };

/** Looks for the unit, and shows its screen. Ends without a word when the user has left meanwhile. */
export const findMfdOnActiveNetworkAndMirror =
  (mfd: RegisteredDevice): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isWanted = whileMirroring(getState);
    const ip = await dispatch(findMirroredUnit(mfd));
    if (ip !== undefined) {
      dispatch(onFoundMfdIpAndStartMirroring(mfd, ip));
    } else if (isWanted()) {
      devWarn('findMfdOnActiveNetworkAndMirror() error');
      throw new Error('Device for mirroring not found!');
    }
  };

const endSession =
  (sessionId?: string): AppThunk =>
  (dispatch, getState) => {
    if (sessionId !== undefined && getMfdMirroringSessionID(getState()) === sessionId) {
      dispatch(stopMirroring(sessionId));
    }
  };

export const exitMfdMirroring = (): AppThunk => (dispatch, getState) => {
  navigationUtils.goBack();
  dispatch(endSession(getMfdMirroringSessionID(getState())));
};

/** A screen of that session has closed, perhaps by the system's own way back. */
export const onMirroringScreenClosed =
  (sessionId?: string): AppThunk =>
  (dispatch) => {
    if (!navigationUtils.isScreenInStack(MIRRORING_SCREEN)) dispatch(endSession(sessionId));
  };
