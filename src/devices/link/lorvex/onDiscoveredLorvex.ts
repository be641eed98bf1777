import { devLog } from '@/core/liveLog/developmentLog';
import type { AppThunk } from '@/core/store/types';
import { isSameSerialNumber } from '../../device/detectedUnit';
import { PinChallengeDeviceStatuses } from '../../device/vocabulary';
import { addPinChallengeStatus } from '../../registry/deviceActions';
import { getManagedDevice } from '../../registry/managedDeviceState';
import { getAllDeviceAuthentications } from '../../registry/registrySelectors';
import { withWebsocket } from '../unitSocket';
import { getAuthenticationStatus, getIsTokenValid, readDeviceCode } from './authentication';
import { showPinUI } from './pin/showPinUI';
import { getPinChallengeTokenFromStore, keepAuthentication } from './storedAuthentication';

/** As it announces itself, or as a registered one with its address. */
interface FoundLorvex {
  IP: string;
  serial_number?: string;
  SerialNumber?: number | string;
}

/**
 * Finds out whether a registered sailing processor lets the phone in, and asks the user for its PIN if it doesn't. The right
 * one leads to the unit's page, unless the user is on the way elsewhere.
 */
export const enterLorvex =
  (address: string, serialNumber: string, opensDevicePage: boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const setStatus = (status: 'NoPin' | 'PinLocked' | 'PinUnlocked') =>
      dispatch(
        addPinChallengeStatus({
          registeredDeviceID: serialNumber,
          status: PinChallengeDeviceStatuses[status],
        }),
      );
    await withWebsocket(address, async (socket) => {
      const authentication = await getAuthenticationStatus(socket, serialNumber);
      if (!authentication.authenticationRequired) {
        setStatus('NoPin');
        const registeredDeviceID = await readDeviceCode(socket, serialNumber);
        dispatch(keepAuthentication(serialNumber, { ...authentication, registeredDeviceID }));
        return;
      }
      const token = getPinChallengeTokenFromStore(getAllDeviceAuthentications(getState()), serialNumber);
      if (await getIsTokenValid(socket, token)) {
        setStatus('PinUnlocked');
        return;
      }
      setStatus('PinLocked');
      await showPinUI(dispatch, socket, serialNumber, opensDevicePage, true);
      setStatus('PinUnlocked');
    }).catch((error: unknown) => devLog('enterLorvex', error));
  };

/** The same for a unit that was found, if it is the managed one. */
export const onDiscoveredLorvex =
  (unit: FoundLorvex, opensDevicePage = true): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { serial_number: serialNumber = '' } = getManagedDevice(getState()) ?? {};
    if (isSameSerialNumber(unit.serial_number || unit.SerialNumber, serialNumber)) {
      await dispatch(enterLorvex(unit.IP, serialNumber, opensDevicePage));
    }
  };
