import type { AppMiddleware, AppThunk } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { t } from '@/i18n/texts';
import { tell } from '@/ui/modals/tell';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { extractNetworkDetailFromDevice } from '../../network/networkDetails';
import {
  getSoftwareUpdateById,
  type SoftwareUpdate,
  SoftwareUpdateStatus,
  updateState,
} from '../softwareUpdates';
import { getUpdateFileNameFromUrl } from '../updateFiles';
import {
  getZorvikABUpdaterArg,
  UpdateEntry,
  type UpdateVersionInfo,
  type ZorvikUpdaterArg,
  zorvikUpdaterDownloadSuccess,
  zorvikUpdaterSetInitArg,
  zorvikUpdaterUpdateDetected,
  zorvikUpdaterUpdateSuccess,
} from './airState';
import { removeArchiveDownload } from './archive';
import { failUpdate, mustWait, startUpdateServer } from './updateServer';
import { checkUpdateLocally } from './versionCheck';

// A newer chartplotter of the user's list, whose update lies on the phone already.

interface UpdateOfDevice {
  arg: ZorvikUpdaterArg;
  info?: UpdateVersionInfo;
}

/** What lies on the phone, also when the makers have a newer one by now: at sea that is better than none. */
const asOnPhone = (info: UpdateVersionInfo, update?: SoftwareUpdate): UpdateVersionInfo => {
  const [newest, ...others] = info.config_ab_content.MFDs;
  if (!update?.sha1sum || update.sha1sum === newest.sha1) {
    return info;
  }
  const { version, remoteUrl, size, sha1sum } = update;
  const entry = { Models: newest.Models, AppVersion: version, File: remoteUrl, Size: size, sha1: sha1sum };
  return {
    ...info,
    newVersion: version,
    updateSize: size,
    updateUrl: remoteUrl,
    config_ab_content: { MFDs: [entry, ...others] },
  };
};

/** The file is the one that was fetched for the device's page. */
export const updateOf =
  ({
    properties,
    device_software_version: version = '',
    serial_number = '',
  }: RegisteredDevice): AppThunk<UpdateOfDevice> =>
  (dispatch, getState) => {
    const { ssid, passphrase, model = '' } = extractNetworkDetailFromDevice(properties);
    const offered = dispatch(checkUpdateLocally(model, version));
    const found = offered && asOnPhone(offered, getSoftwareUpdateById(getState(), serial_number));
    return {
      arg: {
        model,
        version,
        serialNumber: serial_number,
        ssid,
        password: passphrase,
        entry: UpdateEntry.DeviceInfoScreen,
      },
      info: found && {
        ...found,
        recipientSerialNumber: serial_number,
        zipFileName: getUpdateFileNameFromUrl(found.updateUrl),
      },
    };
  };

export const beginWithArchive =
  (arg: ZorvikUpdaterArg, info: UpdateVersionInfo): AppThunk =>
  (dispatch) => {
    // What is on its way for an earlier one, nobody waits for any more.
    dispatch(removeArchiveDownload()).catch(dispatchCatchError);
    dispatch(zorvikUpdaterSetInitArg(arg));
    dispatch(zorvikUpdaterUpdateDetected(info));
    dispatch(zorvikUpdaterDownloadSuccess());
  };

/** Lets the unit fetch its update, without a screen for that. */
export const startTransferToMfd =
  (device: RegisteredDevice): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (dispatch(mustWait(device.serial_number))) {
      return;
    }
    const { arg, info } = dispatch(updateOf(device));
    if (!info) {
      dispatch(failUpdate(new Error('Update manifest is not cached locally and is unavailable')));
      return;
    }
    dispatch(beginWithArchive(arg, info));
    await dispatch(startUpdateServer(info));
  };

/** The unit of the user's list has its update, and is to install it. */
const completedSoftwareTransferToManagedZorvikMfd = (): AppThunk => (dispatch, getState) => {
  // By now the page of another device may be open.
  const { serialNumber = '', model } = getZorvikABUpdaterArg(getState()) ?? {};
  if (getSoftwareUpdateById(getState(), serialNumber)) {
    dispatch(updateState(serialNumber, SoftwareUpdateStatus.transferred));
    const priorityDescription = t('zorvik_update_install_primer_body', { model });
    dispatch(tell({ title: 'zorvik_update_install_primer_title', priorityDescription }));
  }
};

export const zorvikUploadMiddleware: AppMiddleware =
  ({ dispatch }) =>
  (next) =>
  (action) => {
    if (zorvikUpdaterUpdateSuccess.match(action)) dispatch(completedSoftwareTransferToManagedZorvikMfd());
    return next(action);
  };
