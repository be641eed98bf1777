import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { getDeviceSerialNumber } from '../../device/kinds';
import { deviceModelIsLorvex, modelIsZorvikMFD } from '../../device/models';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { getDetectedMfdIp } from '../../network/devicesMonitorState';
import { getSoftwareUpdateById, SoftwareUpdateStatus, updateState } from '../softwareUpdates';
import { spaceRequiredToFitSoftware } from '../spaceRequired';
import { hasExternalMediaDriveInserted, startMfdUpdateUpload } from './toMemoryCard';
import { tell, tellNotConnected, tellTransferFailure } from './transferNotices';

/** Whether the phone knows a way by which such a device takes its software. */
export const canTransferTo = ({ properties: { model, type } }: RegisteredDevice) =>
  type === 'mfd' && !modelIsZorvikMFD(model) && !deviceModelIsLorvex(model);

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
