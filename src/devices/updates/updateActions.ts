/*
 * Turns a tap on the managed device's update into its next step, and tidies up that update when
 * the phone is with the device. continueUpdate picks the action by the device's status, which it
 * reads once, and leaves the work to the download, transfer and install thunks. Anything that
 * would delete the file first goes through askToDelete, except while the file is still
 * downloading. reviewUpdate works without the user and looks again at the state after its await,
 * as a tap may have come in between.
 */
import { internalUserEmailCheck } from '@/core/developer/internalUsers';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { getUserEmail } from '@/core/session/accountSelectors';
import type { AppThunk } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { tell } from '@/ui/modals/tell';
import { getUpdateId } from '../device/kinds';
import { deviceModelIsLorvex } from '../device/models';
import { getIsMonitoredDeviceStored } from '../network/managed/managedDevicePresence';
import { getManagedDevice } from '../registry/managedDeviceState';
import { cancelUpdateAndDeleteFile, fetchUpdate, isWithUnit, leaveUpdate } from './fetchUpdate';
import { isNeedless, updateManagedDeviceSoftwareStatus } from './installation';
import {
  FirmwareUpdateStatus,
  getManagedDeviceDownload,
  getManagedDeviceUpdate,
  getManagedDeviceUpdateStatus,
} from './managedDeviceUpdate';
import { versionOf } from './manifest';
import { prepareSoftwareUpdate } from './prepareUpdate';
import { getSoftwareUpdateById, SoftwareUpdateStatus, updateState } from './softwareUpdates';
import { installOnProcessor } from './transfer/toProcessor';
import { tellNotConnected } from './transfer/transferNotices';
import { cancelUpdateUpload, prepareAndShowSoftwareTransferToMFD } from './transfer/transferUpdate';
import { isDeviceUpdateCached } from './updateFiles';

// What the user can do with the update of the device whose page is open.

/** The safe answer comes first. */
const askToDelete =
  (
    title: 'delete' | 'upload_cancelled',
    description: 'remove_update_file' | 'cancel_the_update',
    id: string,
  ): AppThunk =>
  (dispatch) =>
    dispatch(
      tell({
        title,
        description,
        primaryActionLabel: 'user_no',
        secondaryActionLabel: 'user_yes',
        // The file goes only on this answer. The handler returns nothing to await, so a failure is
        // caught here.
        onSecondaryAction: () => void dispatch(cancelUpdateAndDeleteFile(id)).catch(dispatchCatchError),
      }),
    );

const cancelTransfer =
  (id: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    // The question comes up at once and the transfer ends without waiting for the answer.
    // Answering no therefore keeps the file but doesn't resume the transfer.
    dispatch(askToDelete('upload_cancelled', 'cancel_the_update', id));
    await dispatch(cancelUpdateUpload(id));
  };

/** The next step of the update, or an end to the one that runs. A long press undoes what has been reached. */
export const continueUpdate =
  (isLongPress = false): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const state = getState();
    const device = getManagedDevice(state);
    if (!device) {
      return;
    }
    const id = getUpdateId(device);
    const isInternal = internalUserEmailCheck(getUserEmail(state) ?? '');
    switch (getManagedDeviceUpdateStatus(state)) {
      case FirmwareUpdateStatus.OutDated:
      case FirmwareUpdateStatus.DownloadingUpdateFailed:
        return dispatch(prepareSoftwareUpdate());
      case FirmwareUpdateStatus.DownloadingUpdate:
        // The running download may carry another id than this device, as one file can serve
        // several, so the download's own id goes first.
        return dispatch(cancelUpdateAndDeleteFile(getManagedDeviceDownload(state)?.id ?? id));
      case FirmwareUpdateStatus.Briefcased:
        // The long press counts in this state only; in the others it does the same as a tap.
        if (isLongPress) dispatch(askToDelete('delete', 'remove_update_file', id));
        else await dispatch(prepareAndShowSoftwareTransferToMFD(device));
        return;
      case FirmwareUpdateStatus.Processing:
      case FirmwareUpdateStatus.Updating:
        // Preparing and sending end the same way, because cancelUpdateUpload finds out for itself
        // which transfer runs.
        return dispatch(cancelTransfer(id));
      case FirmwareUpdateStatus.PendingInstallVerification:
        // An internal user goes back to briefcased and can repeat the transfer. For others the
        // device must be present, and only a processor is told to install; for another model
        // nothing happens here.
        if (isInternal) dispatch(updateState(id, SoftwareUpdateStatus.briefcased));
        else if (!getIsMonitoredDeviceStored(state)) dispatch(tellNotConnected());
        else if (deviceModelIsLorvex(device.properties.model)) await dispatch(installOnProcessor(id));
        return;
      case FirmwareUpdateStatus.VerifyingInstall:
        // Back to briefcased, from where the file can be transferred again.
        dispatch(updateState(id, SoftwareUpdateStatus.briefcased));
    }
  };

/** While the phone is with the device: ends an update that is installed, and drops one that there is a newer one for. */
export const reviewUpdate = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const device = getManagedDevice(getState());
  const offered = getManagedDeviceUpdate(getState());
  // A function, not a value, so that the update can be read again after the await below.
  const getUpdate = () => device && getSoftwareUpdateById(getState(), getUpdateId(device));
  const update = getUpdate();
  // The order matters: a transferred update is first checked against the device, and isn't dropped
  // as needless or replaced before that.
  if (update?.status === SoftwareUpdateStatus.transferred) {
    await dispatch(updateManagedDeviceSoftwareStatus());
  } else if (update && isNeedless(getState(), update)) {
    await dispatch(leaveUpdate(update.id));
  } else if (device && update && offered && versionOf(offered) !== update.version) {
    // Another device of the same model may have brought the newer one.
    const isHere = await isDeviceUpdateCached(offered);
    // Compared by identity: a changed update is a new object in the store, so any change during
    // the await ends the review. So does an update that has meanwhile gone to the unit.
    if (getUpdate() !== update || isWithUnit(getState(), device)) {
      return;
    }
    if (isHere) await dispatch(fetchUpdate(device, offered));
    // At sea the older one is better than none.
    else if (getIsInternetReachable(getState())) await dispatch(cancelUpdateAndDeleteFile(update.id));
  }
};
