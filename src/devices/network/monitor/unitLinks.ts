import { isDovrakApp } from '@/core/config/edition';
import { internalUserEmailCheck } from '@/core/developer/internalUsers';
import { getUserEmail } from '@/core/session/accountSelectors';
import { perRun } from '@/core/store/holder';
import type { AppThunk, RootState } from '@/core/store/types';
import { platform } from '@/platform';
import {
  type DetectedMfd,
  isSameSerialNumber,
  MulticastDiscoveryDeviceTypes,
} from '../../device/detectedUnit';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { onDiscoveredLorvex } from '../../link/lorvex/onDiscoveredLorvex';
import {
  disconnectionFinished,
  disconnectionStarted,
  getManagedDevice,
} from '../../registry/managedDeviceState';
import {
  getDetectedMfdIp,
  getMfdMonitorDetectedZorvik,
  getUnitIp,
  isMfdDetected,
  mfdMonitorDisconnected,
} from '../devicesMonitorState';
import { updatePairedDeviceState } from '../discovery/foundUnits';
import { fetchDeviceByIP } from '../discovery/sweep';
import { isKnownHere } from '../familiarNetwork';
import { disconnectFromMfdIfConnected } from '../managed/leaveUnit';
import { pauseHearing, resumeHearing, stopHearing } from './announcementWatch';
import { type LinkEvents, linkToChartplotter, type UnitLink } from './chartplotterLink';
import { linkToLorvex } from './lorvexLink';
import { dismiss, stopLooking } from './newerUnits';
import { endAttemptFor, isManaged, listUnit, releaseWifi } from './presence';

interface Followed {
  open(): UnitLink;
  /** Nothing while it rests. */
  link?: UnitLink;
}
const held = perRun(() => ({
  /** By the addresses of the units, from the first try on. */
  links: new Map<string, Followed>(),
  /** Those that have failed since the last scan. They may announce themselves all the same. */
  failed: new Set<string>(),
  /** Those whose links have ended since the user has left: a phone that sleeps ends them itself. */
  missed: new Map<string, () => void>(),
}));

const closeLink = (address = '') => {
  held().links.get(address)?.link?.close();
  return held().links.delete(address);
};

export const closeLinks = () => {
  for (const address of [...held().links.keys()]) closeLink(address);
  held().missed.clear();
};

/** Each scan tries them again. A link that is older than the scan fails without a say in it. */
export const forgetFailures = () => {
  held().failed = new Set();
};

/** Lets the units be, without taking any of them for gone: the list and the phone's Wi-Fi stay as they are. */
export const restLinks = () => {
  pauseHearing();
  for (const followed of held().links.values()) {
    followed.link?.close();
    followed.link = undefined;
  }
};

/** Finds out who is still there. */
export const resumeLinks = () => {
  forgetFailures();
  for (const followed of held().links.values()) followed.link ??= followed.open();
  for (const askAgain of held().missed.values()) askAgain();
  held().missed.clear();
  resumeHearing();
};

type Unit = DetectedMfd | RegisteredDevice;

/** Takes a unit off the list. Answers whether it had a link. */
const drop =
  (unit: Unit): AppThunk<boolean> =>
  (dispatch, getState) => {
    dispatch(disconnectionStarted());
    const state = getState();
    const [serialNumber, address] =
      'IP' in unit ? [unit.SerialNumber, unit.IP] : [unit.serial_number, getUnitIp(unit, state)];
    dispatch(releaseWifi(serialNumber));
    const wasLinked = closeLink(address);
    dispatch(mfdMonitorDisconnected(unit));
    dispatch(disconnectionFinished());
    return wasLinked;
  };

/** The user is done with a unit: it must not come back by its next announcement. */
export const onDisconnectedFromMfd =
  (unit: Unit): AppThunk =>
  (dispatch, getState) => {
    const wasLinked = dispatch(drop(unit));
    dismiss('IP' in unit ? unit.SerialNumber : unit.serial_number);
    stopHearing();
    // Those of the newer platform have no link. While one of them is there, nothing else tells when it goes.
    if (!wasLinked && getMfdMonitorDetectedZorvik(getState()).length === 0) stopLooking();
  };

/** While its link rested, a unit may have been started anew with other software, or another one have got its address. */
const listAgain =
  (unit: DetectedMfd): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const present = (await fetchDeviceByIP(unit.IP)) ?? unit;
    if (held().links.has(unit.IP)) {
      const isSame = isSameSerialNumber(present.SerialNumber, unit.SerialNumber);
      dispatch(isSame ? listUnit(present) : drop(unit));
    }
  };

/** Lists a unit while its link stands. */
const follow =
  (unit: DetectedMfd, link: (events: LinkEvents) => UnitLink): AppThunk =>
  (dispatch, getState) => {
    const { links, failed } = held();
    if (links.has(unit.IP) || failed.has(unit.IP)) {
      return;
    }
    const askAgain = async () => {
      const present = await fetchDeviceByIP(unit.IP);
      if (present) dispatch(onDiscoveredDevice(present));
    };
    const events = {
      onThere: () =>
        dispatch(isMfdDetected(String(unit.SerialNumber), getState()) ? listAgain(unit) : listUnit(unit)),
      onGone() {
        failed.add(unit.IP);
        if (!platform().appState.isActive()) held().missed.set(unit.IP, askAgain);
        // On another Wi-Fi it has another address, by which it may be listed before the old link ends.
        const address = getDetectedMfdIp(String(unit.SerialNumber), getState()) ?? unit.IP;
        if (address === unit.IP) dispatch(drop(unit));
        else closeLink(unit.IP);
      },
    };
    const open = () => link(events);
    links.set(unit.IP, { open, link: open() });
  };

/** Nobody has asked for that: where the managed unit isn't known to be, it waits for the user. */
const showOurselves =
  (unit: DetectedMfd): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const device = getManagedDevice(getState());
    if (device && (await isKnownHere(device))) await dispatch(onDiscoveredLorvex(unit));
  };

const followLorvex =
  (unit: DetectedMfd): AppThunk =>
  (dispatch, getState) => {
    const link = ({ onThere, onGone }: LinkEvents) =>
      linkToLorvex(unit.IP, {
        onThere() {
          dispatch(showOurselves(unit));
          onThere();
        },
        onSilent() {
          // The phone would stay without the internet on the Wi-Fi of a unit that is off.
          if (isManaged(getState(), unit.SerialNumber)) dispatch(disconnectFromMfdIfConnected());
          onGone();
        },
        onGone,
      });
    dispatch(follow(unit, link));
  };

/** Elsewhere nobody connects to sailing processors. */
export const mayFollowLorvex = (state: RootState) =>
  isDovrakApp() || internalUserEmailCheck(getUserEmail(state) ?? '');

/** A unit has announced itself, or answered. */
export const onDiscoveredDevice =
  (unit: DetectedMfd): AppThunk =>
  (dispatch, getState) => {
    dispatch(updatePairedDeviceState(unit));
    if (unit.DeviceType === MulticastDiscoveryDeviceTypes.MFD) {
      dispatch(follow(unit, (events) => linkToChartplotter(unit.IP, events)));
    } else if (unit.DeviceType === MulticastDiscoveryDeviceTypes.LORVEX) {
      dispatch(mayFollowLorvex(getState()) ? followLorvex(unit) : endAttemptFor(unit));
    }
  };
