import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { tell } from '@/ui/modals/tell';
import { getUniquePhoneId } from '../../link/motors/managedMotor';
import { isPellarNeedToPair } from '../../link/motors/trollingMotorSelectors';
import {
  manageTrollingMotorFailure,
  manageTrollingMotorRequest,
  pairPhone,
} from '../../link/motors/trollingMotorState';
import type { NewDevice } from '../../registry/knownUnit';
import { openOverMap } from '../../registry/openDevice';
import { getDeviceById, getError } from '../../registry/registrySelectors';
import { registerTrollingMotor } from '../../registry/trollingMotors';
import { openSuccess, retryScanTrollingMotor, stopFindingTrollingMotor } from './findMotor';

export const registerTrollingMotorDevice =
  (motor: NewDevice): AppThunk =>
  (dispatch, getState) => {
    const before = getError(getState());
    dispatch(registerTrollingMotor(motor));
    const error = getError(getState());
    if (error && error !== before) {
      dispatch(
        tell({
          title: 'unknown_error',
          priorityDescription: String(error),
          primaryActionLabel: 'retry',
          onPrimaryAction: () => dispatch(retryScanTrollingMotor()),
          secondaryActionLabel: 'cancel',
        }),
      );
    } else {
      openSuccess(motor.local_id);
    }
  };

/** Opens the motor's page. From elsewhere, the way back leads over the list of devices to the map. */
const startManageBLEDevice =
  (localId: string): AppThunk =>
  (dispatch) => {
    dispatch(manageTrollingMotorRequest(localId));
    if (!['MyDevicesScreen', 'MapWrapperScreen'].includes(navigationUtils.getCurrentRoute() ?? '')) {
      openOverMap('MyDevicesScreen');
    }
    navigationUtils.navigate('TrollingMotorDeviceInfoScreen');
  };

const startPairBLEDevice =
  (localId: string): AppThunk =>
  (dispatch) => {
    navigationUtils.navigate('TrollingMotorPowerOnScreen');
    dispatch(pairPhone(localId));
  };

/** Opens the page of an older motor, or pairs this phone with it first. */
export const startManageOrPairBLEDevice =
  (localId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const phoneId = await dispatch(getUniquePhoneId());
    const device = getDeviceById(getState(), localId);
    if (device) {
      dispatch(
        isPellarNeedToPair(phoneId, device) ? startPairBLEDevice(localId) : startManageBLEDevice(localId),
      );
    } else {
      dispatch(manageTrollingMotorFailure(new Error(`can not find device ${localId}`)));
      navigationUtils.navigate('MyDevicesScreen');
    }
  };

/** The motor has to be restarted before it takes a phone that manages it. */
export const backToManageDeviceAfterRegisterSuccess =
  (localId: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(stopFindingTrollingMotor());
    dispatch(
      tell({
        title: 'restart_your_pellar',
        primaryActionLabel: 'ok',
        onPrimaryAction: () => {
          navigationUtils.navigate('MapWrapperScreen');
          dispatch(startManageOrPairBLEDevice(localId));
        },
      }),
    );
  };
