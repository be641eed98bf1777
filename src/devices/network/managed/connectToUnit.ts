import { devLog } from '@/core/liveLog/developmentLog';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { platform } from '@/platform';
import { type DetectedMfd, isSameSerialNumber } from '../../device/detectedUnit';
import { isNewerChartplotter } from '../../device/kinds';
import type { RegisteredDevice } from '../../device/registeredDevice';
import {
  beginConnection,
  endConnection,
  getIsConnecting,
  getManagedDevice,
} from '../../registry/managedDeviceState';
import { enumerateDevicesOnActiveNetwork } from '../discovery/announcements';
import { findMfdOnActiveNetworkByScanSubnet } from '../discovery/sweep';
import { CONNECTION_SUCCESS, isConnectedToWifi, reachNetwork } from '../joinWifi';
import { scanNetworkForMFDs } from '../monitor/monitor';
import { checkZorvikDeviceInNetworkTopology } from '../monitor/newerUnits';
import { getDeviceNetworkDetails, type NetworkDetails } from '../networkDetails';
import { getIsMonitoredDeviceStored } from './managedDevicePresence';

/** Milliseconds for which a unit may be silent that is expected on the network. */
const PATIENCE = 20_000;

/** What an attempt ends with that doesn't reach its unit. */
type Failure = 'ConnectionFailedScreen' | 'MfdPassphraseNeededScreen' | 'MfdCannotFindDeviceScreen';

const isHere = async (device: RegisteredDevice, isNewer: boolean) => {
  const isSought = ({ SerialNumber }: DetectedMfd) => isSameSerialNumber(SerialNumber, device.serial_number);
  if (isNewer) {
    return checkZorvikDeviceInNetworkTopology(device);
  }
  if (platform().datagrams.hearsGroups) {
    return (await enumerateDevicesOnActiveNetwork()).some(isSought);
  }
  const match = (unit: DetectedMfd) => isSought(unit) || undefined;
  return findMfdOnActiveNetworkByScanSubnet(match).catch(() => false);
};

/** Brings the phone onto the unit's own Wi-Fi. Nothing once the unit can be looked for there. */
const joinUnit = async (
  network: NetworkDetails,
  isNewer: boolean,
  signal: AbortSignal,
): Promise<Failure | undefined> => {
  if (await isConnectedToWifi(network)) {
    return isNewer ? undefined : 'ConnectionFailedScreen';
  }
  if (!network.ssid) {
    return 'ConnectionFailedScreen';
  }
  if (!network.passphrase) {
    return 'MfdPassphraseNeededScreen';
  }
  return reachNetwork(network, signal).then(
    (result) => (result === CONNECTION_SUCCESS ? undefined : 'MfdCannotFindDeviceScreen'),
    () => 'ConnectionFailedScreen',
  );
};

/** The newest attempt. What an earlier one finds out counts no more. */
const newest = perRun(() => ({ attempt: new AbortController() }));
/** Another signal as soon as the user connects again, which is aborted when they give that up. */
export const newestAttempt = () => newest().attempt.signal;

const startAttempt = () => {
  newest().attempt.abort();
  newest().attempt = new AbortController();
  return newest().attempt;
};

/** The user doesn't wait for the managed unit any more: that it can't be found must not cover the chart. */
export const stopConnecting = (): AppThunk => (dispatch, getState) => {
  if (getIsConnecting(getState())) {
    newest().attempt.abort();
    dispatch(endConnection());
  }
};

/** Finds the managed unit on the phone's network, or joins its own; or shows the user why that fails. */
export const connectToAndDiscoverManagedMfd = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const device = getManagedDevice(getState());
  const network = device && getDeviceNetworkDetails(device);
  if (getIsMonitoredDeviceStored(getState())) {
    return;
  }
  if (!network) {
    devLog('connectToAndDiscoverManagedMfd called without managed device!');
    return;
  }
  const { signal } = startAttempt();
  dispatch(beginConnection());
  // It ends when the unit is found, by whomever, and when the user turns to another device.
  const isOver = () => signal.aborted || !getIsConnecting(getState());
  const fail = (screen: Failure) => {
    if (!isOver()) {
      dispatch(endConnection());
      navigationUtils.navigate(screen);
    }
  };

  const isNewer = isNewerChartplotter(device);
  const failure =
    (await isHere(device, isNewer)) || isOver() ? undefined : await joinUnit(network, isNewer, signal);
  if (failure) {
    fail(failure);
  } else if (!isOver()) {
    setTimeout(() => fail('ConnectionFailedScreen'), PATIENCE);
    await dispatch(scanNetworkForMFDs(isNewer));
  }
};
