import { dialog } from '@/core/dialogs/dialog';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { tell } from '@/ui/modals/tell';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { getManagedDeviceState } from '../../link/motors/trollingMotorSelectors';
import { deleteDevice } from '../../registry/deviceOperations';
import { stopTransferring } from '../../updates/motors/olderMotorUpdate';

const deleteTrollingMotor =
  (motor: RegisteredDevice): AppThunk =>
  (dispatch) => {
    navigationUtils.goBack();
    dispatch(deleteDevice(motor));
  };

export const deleteTrollingMotorWithPrompt =
  (motor: RegisteredDevice): AppThunk =>
  (dispatch) => {
    dialog(t('remove_this_device'), [
      { text: t('cancel'), style: 'cancel' },
      { text: t('user_yes'), onPress: () => dispatch(deleteTrollingMotor(motor)) },
    ]);
  };

export const stopTransferringWithPrompt = () =>
  tell({
    title: 'are_you_sure_you_want_to_cancel',
    description: 'any_progress_made_will_be_lost',
    primaryActionLabel: 'user_yes',
    onPrimaryAction: stopTransferring,
    secondaryActionLabel: 'user_no',
  });

/** What to do before the update depends on whether the motor is there. */
export const updateTrollingMotor = (): AppThunk => (_dispatch, getState) =>
  navigationUtils.navigate(
    getManagedDeviceState(getState())?.isConnected
      ? 'TrollingMotorUpdatePrepareScreenWhenConnected'
      : 'TrollingMotorUpdatePrepareScreen',
  );
