import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { getDeviceSerialNumber, isDeviceTrollingMotor } from '../../device/kinds';
import { deviceModelIsLorvex, modelIsZorvikMFD } from '../../device/models';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { getDetectedMfdIp } from '../../network/devicesMonitorState';
import {
  getSoftwareUpdateById,
  type SoftwareUpdate,
  SoftwareUpdateStatus,
  updateState,
} from '../softwareUpdates';
import { spaceRequiredToFitSoftware } from '../spaceRequired';
import { cancelMfdUpdateUpload, hasExternalMediaDriveInserted, startMfdUpdateUpload } from './toMemoryCard';
import { cancelSendingToProcessor, sendToProcessor } from './toProcessor';
import { tell, tellNotConnected, tellTransferFailure } from './transferNotices';

/** Whether the phone knows a way by which such a device takes its software. */
export const canTransferTo = (device: RegisteredDevice) =>
  !isDeviceTrollingMotor(device) && !modelIsZorvikMFD(device.properties.model);

const toMemoryCard =
  (update: SoftwareUpdate, address: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const hasCard = await hasExternalMediaDriveInserted(address).catch((error: unknown) => ({ error }));
    if (typeof hasCard !== 'boolean') {
      dispatch(tellTransferFailure(t('you_have_been_disconnected')));
    } else if (hasCard) {
      dispatch(updateState(update.id, SoftwareUpdateStatus.transferring));
      await dispatch(startMfdUpdateUpload(update, address));
    } else {
      const size = `${spaceRequiredToFitSoftware(update.size)} MB`;
      dispatch(
        tell({
          title: 'mfd_software_update_insert_sd_card_title',
          priorityDescription: t('mfd_software_update_insert_sd_card_body', { size }),
        }),
      );
    }
  };

/** Brings the update that lies on the phone to its device, in the way that this takes it. */
export const prepareAndShowSoftwareTransferToMFD =
  (device: RegisteredDevice): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const update = getSoftwareUpdateById(getState(), getDeviceSerialNumber(device));
    const address = getDetectedMfdIp(device.serial_number, getState());
    if (!address) {
      dispatch(tellNotConnected());
      return;
    }
    if (!update || update.status !== SoftwareUpdateStatus.briefcased) {
      return;
    }
    const isProcessor = deviceModelIsLorvex(device.properties.model);
    await dispatch((isProcessor ? sendToProcessor : toMemoryCard)(update, address));
  };

/** Ends what is on its way to a device. Its update stays on the phone. */
export const cancelUpdateUpload =
  (id: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const update = getSoftwareUpdateById(getState(), id);
    await dispatch(update?.taskId ? cancelSendingToProcessor(update) : cancelMfdUpdateUpload(id));
  };
