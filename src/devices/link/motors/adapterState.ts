import { dialog } from '@/core/dialogs/dialog';
import { isAuthorized } from '@/core/location/permission';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { BluetoothState } from '@/platform/bluetooth/bluetooth';
import { central, readAdapterState } from './olderMotor';
import { isListeningAdapterState } from './trollingMotorSelectors';
import * as motor from './trollingMotorState';

const watch = perRun(() => ({ stop: () => {} }));

/** Others than Android tell by the adapter's state that we may not. */
const mayUseBluetooth = async () => {
  const { device, permissions } = platform();
  return (
    device.os !== 'android' ||
    (isAuthorized(await permissions.status('bluetoothConnect')) &&
      isAuthorized(await permissions.status('bluetoothScan')))
  );
};

/** Follows how the phone's Bluetooth is. Asks anew where it is followed already: something may have been missed. */
export const subscribeAdapterState = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  if (!(await mayUseBluetooth())) {
    dispatch(motor.updateAdapterState(BluetoothState.Unauthorized));
    return;
  }
  const fail = (error: unknown) => {
    dispatch(motor.subscribeAdapterStateFailure(error));
    dialog(t('unknown_error'), [{ text: t('user_yes'), onPress: navigationUtils.goBack }]);
  };
  if (isListeningAdapterState(getState())) {
    try {
      dispatch(motor.updateAdapterState(await readAdapterState()));
    } catch (error) {
      dispatch(motor.subscribeAdapterStateFailure(error));
    }
    return;
  }
  dispatch(motor.subscribeAdapterStateRequest());
  watch().stop();
  watch().stop = central().watchState({
    onValue: (state) => dispatch(motor.updateAdapterState(state)),
    onError: fail,
  });
};

export const unSubscribeAdapterState = (): AppThunk => (dispatch, getState) => {
  if (isListeningAdapterState(getState())) {
    watch().stop();
    dispatch(motor.unSubscribeAdapterState());
  }
};
