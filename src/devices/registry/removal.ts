import { dialog } from '@/core/dialogs/dialog';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import type { RegisteredDevice } from '../device/registeredDevice';
import { deleteDevice } from './deviceOperations';

/** The page of a device must not outlive it. */
export const deleteConnectedDeviceAndPopBack =
  (device: RegisteredDevice): AppThunk =>
  (dispatch) => {
    navigationUtils.goBack();
    dispatch(deleteDevice(device));
  };

export const confirmAndDeleteDevice =
  (device: RegisteredDevice, onConfirmed = () => {}): AppThunk =>
  (dispatch) => {
    const remove = () => {
      onConfirmed();
      dispatch(deleteConnectedDeviceAndPopBack(device));
    };
    dialog(t('remove_this_device'), [
      { text: t('yes'), onPress: remove },
      { text: t('cancel'), style: 'cancel' },
    ]);
  };
