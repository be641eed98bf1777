import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import type { AppThunk } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { getDeviceSerialNumber, getUpdateId } from '../../device/kinds';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { removePinChallengeStatus } from '../../registry/deviceActions';
import { deleteDevice, setDeviceOwner } from '../../registry/deviceOperations';
import { getManagedDevice } from '../../registry/managedDeviceState';
import { getDeviceById } from '../../registry/registrySelectors';
import { leaveUpdate } from '../../updates/fetchUpdate';
import { getMotorTransfer, tellUnstoppable } from '../../updates/motors/newerMotorUpdate';
import { getSoftwareUpdateById, SoftwareUpdateStatus } from '../../updates/softwareUpdates';
import { cancelUpdateUpload } from '../../updates/transfer/transferUpdate';
import { askForInternet } from '../askForInternet';
import { leaveDevicePages } from '../leaveDevicePages';

/** Also one that is on its way to the unit. */
const giveUpUpdate =
  (id: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (getSoftwareUpdateById(getState(), id)?.status === SoftwareUpdateStatus.transferring) {
      await dispatch(cancelUpdateUpload(id));
    }
    await dispatch(leaveUpdate(id));
  };

/** Takes a device out of the user's account. A motor is disconnected as soon as it isn't listed any more. */
export const removeDevice =
  ({ local_id }: RegisteredDevice, isOwnerToo: boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (!getIsInternetReachable(getState())) {
      dispatch(askForInternet());
      return;
    }
    if (getMotorTransfer().address) {
      dispatch(tellUnstoppable());
      return;
    }
    const getDevice = () => getDeviceById(getState(), local_id);
    const before = getDevice();
    if (before && isOwnerToo) {
      await dispatch(setDeviceOwner(before, true));
      // It has told why not. Without the device nobody could try again.
      if (getDevice()?.current_user_is_owner) return;
    }
    const device = getDevice();
    if (!device) {
      return;
    }
    dispatch(removePinChallengeStatus({ registeredDeviceID: getDeviceSerialNumber(device) }));
    dispatch(giveUpUpdate(getUpdateId(device))).catch(dispatchCatchError);
    // The user may have left them meanwhile.
    if (getManagedDevice(getState())?.local_id === local_id) dispatch(leaveDevicePages());
    dispatch(deleteDevice(device));
  };
