import type { UnknownAction } from '@reduxjs/toolkit';
import { dialogWithMessage } from '@/core/dialogs/dialog';
import { devLog } from '@/core/liveLog/developmentLog';
import { getIsForceUpdateEnabled } from '@/core/remoteFlags/remoteFlags';
import type { AppThunk, RootState } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { t } from '@/i18n/texts';
import type { AlertButton } from '@/platform';
import { tell } from '@/ui/modals/tell';
import { setShowSnackbar } from '@/ui/popups/popupsState';
import { deviceModelIsLorvex, modelIsZorvikMFD } from '../device/models';
import type { RegisteredDevice } from '../device/registeredDevice';
import { compareVersion, isDevelopmentVersion, normalizeVersionNumber } from '../device/versions';
import { getSignedInAccountId } from '../link/zorvik/zorvikApi';
import { getMfdForSerialNumber, isMfdDetected } from '../network/devicesMonitorState';
import { updateMfdWithDiscoveredDetails } from '../network/discovery/foundUnits';
import { connectToAndDiscoverManagedMfd } from '../network/managed/connectToUnit';
import { waitForUnit } from '../network/monitor/waitForUnit';
import { getManagedDevice, setSignedInQuarnAccount } from '../registry/managedDeviceState';
import { cancelUpdateAndDeleteFile, deleteFileUnlessShared, isWithUnit } from './fetchUpdate';
import { getManagedDeviceActiveUpdate } from './managedDeviceUpdate';
import { getUpdateFor, versionOf } from './manifest';
import { getProductsUpdateManifest } from './manifestState';
import {
  getConnectedDeviceForUpdate,
  getSoftwareUpdateById,
  getSoftwareUpdatesInstallVerificationById,
  removeInstallVerification,
  removeUpdate,
  type SoftwareUpdate,
  SoftwareUpdateStatus,
  startInstallVerification,
  updateCompleted,
  updateState,
} from './softwareUpdates';
import { doesFtpFileExist } from './transfer/memoryCard';
import { prepareAndShowSoftwareTransferToMFD } from './transfer/transferUpdate';

// After a transfer the device has to install its update. Whether it has, its version tells when it is back.

/** The device runs its new software: nothing more is kept of the update. Several may find that out; one of them tells it. */
const completeInstall =
  (
    { id, version, localUrl }: SoftwareUpdate,
    notice: (name: string, version: string) => UnknownAction,
  ): AppThunk =>
  (dispatch, getState) => {
    if (!getSoftwareUpdateById(getState(), id)) {
      return;
    }
    dispatch(updateCompleted(id));
    dispatch(removeUpdate(id));
    dispatch(removeInstallVerification(id));
    deleteFileUnlessShared(getState(), localUrl).catch((error) => devLog('An update was kept', error));
    const device = getConnectedDeviceForUpdate(id, getState());
    if (device) dispatch(notice(device.device_name ?? '', version));
  };

const tellInDialog = (name: string, version: string) =>
  tell({
    title: 'device_successfully_updated_title',
    priorityDescription: t('device_successfully_updated_body', { name, version }),
  });
const tellInPassing = (name: string) => setShowSnackbar({ text: t('mfd_now_up_to_date', { name }) });

const runs = (installed: string | undefined, { version }: SoftwareUpdate) =>
  !isDevelopmentVersion(normalizeVersionNumber(installed)) &&
  compareVersion(normalizeVersionNumber(version), normalizeVersionNumber(installed)) <= 0;

/** The makers offer an older version by now. A list that says nothing of the device withdraws nothing. */
const isWithdrawn = (device: RegisteredDevice, { version }: SoftwareUpdate, state: RootState) => {
  const manifest = getProductsUpdateManifest(state);
  const offered = manifest && getUpdateFor(device, manifest);
  return (
    offered !== undefined &&
    compareVersion(normalizeVersionNumber(version), normalizeVersionNumber(versionOf(offered))) > 0
  );
};

/**
 * The device has its software from elsewhere: another phone may have brought it, or a memory card. Or the user has removed the
 * device there. Or nobody should get it any more.
 */
export const isNeedless = (state: RootState, update: SoftwareUpdate) => {
  const device = getConnectedDeviceForUpdate(update.id, state);
  if (!device) {
    return true;
  }
  const isInstalled = !getIsForceUpdateEnabled(state) && runs(device.device_software_version, update);
  return !isWithUnit(state, device) && (isInstalled || isWithdrawn(device, update, state));
};

/** Completes an update whose device says that it runs this version, and tells the user. Answers whether it is the new one. */
export const completeIfInstalled =
  (update: SoftwareUpdate, installed?: string): AppThunk<boolean> =>
  (dispatch) => {
    const isInstalled = runs(installed, update);
    if (isInstalled) dispatch(completeInstall(update, tellInDialog));
    return isInstalled;
  };

/** Only units of the newer platform tell. */
const noteSignedInAccount =
  (device: RegisteredDevice): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const account = await getSignedInAccountId(device);
    if (getManagedDevice(getState())?.local_id === device.local_id) {
      dispatch(setSignedInQuarnAccount(account ?? null));
    }
  };

/** Completes the update of the managed device if that is known to run it, and notes whose account is signed in there. */
export const updateManagedDeviceSoftwareStatus =
  (): AppThunk<Promise<void>> => async (dispatch, getState) => {
    const device = getManagedDevice(getState());
    const update = getManagedDeviceActiveUpdate(getState());
    if (update && runs(device?.device_software_version, update)) {
      dispatch(completeInstall(update, tellInPassing));
    }
    const skip = (error: unknown) => devLog('The unit names no account', error);
    if (device) await dispatch(noteSignedInAccount(device)).catch(skip);
  };

const confirmCancel =
  (id: string): AppThunk =>
  (dispatch) =>
    dialogWithMessage(t('cancel_chartplotter_update_title'), t('cancel_chartplotter_update_body'), [
      {
        text: t('cancel_chartplotter_update_body_confirm_action'),
        onPress: () => void dispatch(cancelUpdateAndDeleteFile(id)).catch(dispatchCatchError),
      },
      { text: t('close') },
    ]);

/** What a user can do whose device hasn't installed what it got. */
const verdict =
  (id: string, device: RegisteredDevice, isOnUnit: boolean): AppThunk =>
  (dispatch) => {
    const cancel: AlertButton = { text: t('cancel_update'), onPress: () => dispatch(confirmCancel(id)) };
    const again: AlertButton = {
      text: t('retransffer_software_update'),
      onPress: () => {
        dispatch(updateState(id, SoftwareUpdateStatus.briefcased));
        dispatch(prepareAndShowSoftwareTransferToMFD(device)).catch(dispatchCatchError);
      },
    };
    const notYet = t('chartplotter_not_yet_updated_title');
    const { model } = device.properties;
    // Of some nobody sees whether they still have the file.
    const buttons = [{ text: t('ok') }, again, cancel];
    if (isOnUnit) {
      dialogWithMessage(notYet, t('chartplotter_not_yet_updated_body'), [{ text: t('ok') }, cancel]);
    } else if (modelIsZorvikMFD(model)) {
      dialogWithMessage(notYet, t('zorvik_mfd_not_yet_updated_body'), buttons);
    } else if (deviceModelIsLorvex(model)) {
      dialogWithMessage(t('processor_not_yet_updated_title'), t('processor_not_yet_updated_body'), buttons);
    } else {
      dialogWithMessage(
        t('chartplotter_mfd_update_is_missing_title'),
        t('chartplotter_mfd_update_is_missing_body'),
        [again, cancel, { text: t('close') }],
      );
    }
  };

/** Seconds. */
const LONGEST_WAIT = 20;

/** Waits for the unit, and compares. Answers whether the unit was found. */
const compare =
  (update: SoftwareUpdate): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { id } = update;
    if (!isMfdDetected(id, getState())) await dispatch(connectToAndDiscoverManagedMfd());
    if (!(await dispatch(waitForUnit(id, LONGEST_WAIT)))) {
      return false;
    }
    const unit = getMfdForSerialNumber(id, getState());
    const device = getConnectedDeviceForUpdate(id, getState());
    if (!unit || !device) {
      return true;
    }
    const installed = unit.AppVersion || unit.VersionName || device.device_software_version;
    dispatch(updateMfdWithDiscoveredDetails(device, { ...unit, AppVersion: installed }));
    if (dispatch(completeIfInstalled(update, installed))) {
      return true;
    }
    const isOnUnit = await doesFtpFileExist(unit.IP, update.mfdFtpUrl);
    // It may have been completed or cancelled meanwhile.
    if (getSoftwareUpdateById(getState(), id)?.status === SoftwareUpdateStatus.transferred) {
      dispatch(verdict(id, device, isOnUnit));
    }
    return true;
  };

/** Looks whether the managed device has installed what it got, and tells its user. */
export const verifySoftwareUpdateInstalled = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const update = getManagedDeviceActiveUpdate(getState());
  const isChecked = update && getSoftwareUpdatesInstallVerificationById(getState(), update.id);
  if (update?.status !== SoftwareUpdateStatus.transferred || isChecked) {
    return;
  }
  const { id } = update;
  dispatch(startInstallVerification(id));
  const wasFound = await dispatch(compare(update)).catch(() => false);
  dispatch(removeInstallVerification(id));
  const device = getConnectedDeviceForUpdate(id, getState());
  if (!wasFound && device) {
    dialogWithMessage(
      t('cant_find_chartplotter_title', { name: device.device_name }),
      t('cant_find_chartplotter_body'),
    );
  }
};
