import { store } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { delay, retryWithBackoff } from '@/measures/time';
import { platform } from '@/platform';
import { connectToNetwork, isConnectedToWifi, isJoinedByUser } from '../../network/joinWifi';
import { connectToProtectedSSID, ensureWifiNetworkRemoved, leadOverWifi } from '../../network/wifiManager';
import {
  getZorvikABUpdaterState,
  UpdateState,
  type ZorvikUpdaterArg,
  zorvikUpdaterConnectingHotSpot,
  zorvikUpdaterConnectingHotSpotError,
  zorvikUpdaterDetectDeviceOnCurrentNetwork,
  zorvikUpdaterManuallyConnectingHotSpot,
} from './airState';
import { verifyMavrinDeviceExistOnCurrentNetwork } from './nearbyUnits';

// A unit that is to get its update has to be on the network of the phone.

const RETRIES = 3;
/** Milliseconds after which the phone is on the network that it has joined. */
const TIME_TO_JOIN = 2000;

const joinHotspot = async (arg: ZorvikUpdaterArg, signal: AbortSignal) => {
  const { ssid, password } = arg;
  if (platform().device.isEmulator || (await isConnectedToWifi({ ssid }))) {
    return true;
  }
  if (!(await ensureWifiNetworkRemoved(ssid))) {
    return false;
  }
  if (isJoinedByUser()) {
    await connectToNetwork({ ssid, passphrase: password }, signal).catch(() => {});
  } else {
    await retryWithBackoff(RETRIES, () => connectToProtectedSSID(ssid, password), undefined, signal);
    await delay(TIME_TO_JOIN);
    if (!signal.aborted) leadOverWifi(true);
  }
  if (signal.aborted) {
    return false;
  }
  // Where the phone doesn't tell on which Wi-Fi it is, the unit itself shows that it is the right one.
  return (await isConnectedToWifi({ ssid })) || verifyMavrinDeviceExistOnCurrentNetwork(arg);
};

/** What is to follow once the unit can be reached. */
type Next = () => void;

export const connectingToMavrinWifi =
  (arg: ZorvikUpdaterArg, next: Next): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    dispatch(zorvikUpdaterConnectingHotSpot());
    // The user may give it up, and begin another one, while the phone joins the Wi-Fi.
    const end = new AbortController();
    const stopWatching = store().subscribe(() => {
      if (getZorvikABUpdaterState(getState()) !== UpdateState.CONNECT_HOTSPOT) end.abort();
    });
    const isJoined = await joinHotspot(arg, end.signal).catch(() => false);
    stopWatching();
    if (end.signal.aborted) {
      return;
    }
    if (isJoined) next();
    else dispatch(zorvikUpdaterConnectingHotSpotError());
  };

export const detectDeviceOnCurrentNetwork =
  (arg: ZorvikUpdaterArg, next: Next): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    dispatch(zorvikUpdaterDetectDeviceOnCurrentNetwork());
    const isHere = await verifyMavrinDeviceExistOnCurrentNetwork(arg).catch(() => false);
    if (getZorvikABUpdaterState(getState()) !== UpdateState.DETECT_DEVICE_ON_CURRENT_NETWORK) {
      return;
    }
    if (isHere) next();
    else await dispatch(connectingToMavrinWifi(arg, next));
  };

export const connectToMavrinWifiManually = zorvikUpdaterManuallyConnectingHotSpot;
