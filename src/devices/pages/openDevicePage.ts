import type { AppThunk } from '@/core/store/types';
import { startManageOrPairBLEDevice } from '../adding/motors/motorFlow';
import { isPellarDevice } from '../device/kinds';
import type { RegisteredDevice } from '../device/registeredDevice';
import { startManagingDeviceWithId } from '../network/managed/managedChartplotter';

/** Opens the page of one of the user's devices. The older trolling motor has its own. */
export const openDevicePage =
  ({ _id, local_id, device_type_id }: RegisteredDevice): AppThunk<Promise<void> | void> =>
  (dispatch) =>
    dispatch(
      isPellarDevice(device_type_id)
        ? startManageOrPairBLEDevice(local_id || _id)
        : startManagingDeviceWithId(local_id, _id),
    );
