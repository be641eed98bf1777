import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { type NetworkReport, platform } from '@/platform';
import type { RegisteredDevice } from '../../device/registeredDevice';
import {
  deviceMonitorBeginScan,
  deviceMonitorConnectedToSsid,
  deviceMonitorDisconnectedFromSsid,
  deviceMonitorEndScan,
  isMfdDetected,
  isMfdMonitorRunning,
  mfdMonitorCurrentNetwork,
  startDeviceMonitor,
  stopDeviceMonitor,
} from '../devicesMonitorState';
import { discoverDevicesBySubnetScan } from '../discovery/sweep';
import { connectToNetwork, getWifiAPDetails, type WifiApDetails } from '../joinWifi';
import { getDeviceNetworkDetails, type NetworkDetails } from '../networkDetails';
import { getIp } from '../wifiManager';
import { startHearing, stopHearing } from './announcementWatch';
import { discoverZorvikMFD, stopLooking } from './newerUnits';
import { unlistNewerUnits } from './presence';
import { closeLinks, forgetFailures, onDiscoveredDevice } from './unitLinks';

const held = perRun(() => ({
  /** The sweeps that are under way, by the names of their networks. */
  sweeps: new Map<string, Promise<void>>(),
  stopWatching: () => {},
}));

/**
 * Asks everybody on a network, once at a time. It ends early where the phone has left, or the monitor has stopped: single
 * units are heard then. Only a phone that can't hear them goes on asking.
 */
const sweep =
  ({ ssid, subnet }: WifiApDetails): AppThunk<Promise<void>> =>
  (dispatch, getState) => {
    const { sweeps } = held();
    const isNeeded = () => isMfdMonitorRunning(getState()) || !platform().datagrams.hearsGroups;
    const begin = async () => {
      dispatch(deviceMonitorBeginScan());
      await discoverDevicesBySubnetScan(subnet, (units) => {
        if (mfdMonitorCurrentNetwork(getState()) !== ssid || !isNeeded()) {
          return false;
        }
        for (const unit of units) dispatch(onDiscoveredDevice(unit));
        return true;
      });
      sweeps.delete(ssid);
      if (sweeps.size === 0) dispatch(deviceMonitorEndScan());
    };
    const underWay = sweeps.get(ssid) ?? begin();
    sweeps.set(ssid, underWay);
    return underWay;
  };

/**
 * Looks who is on the phone's Wi-Fi: asks everybody, and listens to the chartplotters of the operating-system family and the
 * sailing processors, or looks for those of the newer platform.
 */
export const scanNetworkForMFDs =
  (findsNewer = false): AppThunk<Promise<void>> =>
  async (dispatch) => {
    forgetFailures();
    if (!findsNewer) startHearing((unit) => dispatch(onDiscoveredDevice(unit)));
    const network = await getWifiAPDetails().catch(() => undefined);
    if (network) {
      dispatch(deviceMonitorConnectedToSsid(network.ssid));
      await Promise.all([dispatch(sweep(network)), findsNewer && dispatch(discoverZorvikMFD())]);
      return;
    }
    dispatch(deviceMonitorEndScan());
    // Phones tell the name of their Wi-Fi only to whom they tell their place. Units are found there all the same.
    const hasWifi = await getIp().catch(() => undefined);
    if (!hasWifi) dispatch(unlistNewerUnits());
    else if (findsNewer) await dispatch(discoverZorvikMFD());
  };

/** Scans each Wi-Fi that the phone joins. */
const watchNetwork = (): AppThunk => (dispatch) => {
  let report: NetworkReport | undefined;
  let last: WifiApDetails | undefined;
  /** What an earlier one finds out counts no more. */
  let newest: object | undefined;
  const look = async () => {
    const own = {};
    newest = own;
    const told = await getWifiAPDetails().catch(() => undefined);
    // Not `getIp`: it waits for an address, and a Wi-Fi that is back by then would seem never to have been left.
    const ip = told?.ip ?? (await platform().wifi.address());
    // While another application is in front, the system may hide the name.
    const network = told ?? (ip === last?.ip ? last : undefined);
    const isSame = network?.ssid === last?.ssid && network?.ip === last?.ip;
    // Android may go over mobile data while it is on a Wi-Fi. Whoever needs a unit there scans.
    if (newest !== own || isSame || (network && report?.type !== 'wifi')) {
      return;
    }
    last = network;
    if (network) {
      dispatch(scanNetworkForMFDs(true));
    } else {
      dispatch(deviceMonitorDisconnectedFromSsid());
      stopHearing();
      stopLooking();
      dispatch(unlistNewerUnits());
    }
  };
  held().stopWatching();
  const stops = [
    platform().network.subscribe((next) => {
      report = next;
      look();
    }),
    // The name of one that was joined meanwhile is told only now.
    platform().appState.subscribe((isActive) => isActive && look()),
  ];
  held().stopWatching = () => {
    newest = undefined;
    for (const stop of stops) stop();
  };
};

/** Keeps from now on the list of the units that are on the phone's Wi-Fi. */
export const startMFDMonitorService = (): AppThunk => (dispatch, getState) => {
  if (!isMfdMonitorRunning(getState())) {
    closeLinks();
    dispatch(startDeviceMonitor());
    dispatch(watchNetwork());
  }
};

export const stopMFDMonitorService = (): AppThunk => (dispatch) => {
  dispatch(stopDeviceMonitor());
  held().stopWatching();
  closeLinks();
  stopHearing();
  stopLooking();
};

/** Joins the Wi-Fi of a unit. Completes once the unit has been found there. */
export const connectAndMonitorDevice =
  (device: RegisteredDevice, given?: NetworkDetails): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // It would scan as well.
    held().stopWatching();
    try {
      const network = given ?? getDeviceNetworkDetails(device);
      if (network) await connectToNetwork(network);
      await dispatch(scanNetworkForMFDs(true));
      if (!isMfdDetected(device.serial_number, getState())) {
        throw new Error('Failed to connect or discover device on network');
      }
    } finally {
      if (isMfdMonitorRunning(getState())) dispatch(watchNetwork());
    }
  };
