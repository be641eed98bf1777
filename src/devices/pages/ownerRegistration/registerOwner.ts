import { devWarn } from '@/core/liveLog/developmentLog';
import { getIsClickDimensionsProdEnabled } from '@/core/remoteFlags/remoteFlags';
import type { AppThunk } from '@/core/store/types';
import { setDeviceOwner } from '../../registry/deviceOperations';
import { getManagedDevice } from '../../registry/managedDeviceState';
import { postClickDimensionsForm } from '../../registry/ownerForms';
import { createFormattedData, type OwnerForm } from './ownerForm';

/** Tells the maker whose the managed device is, and the cloud. Answers whether the maker has taken the form. */
export const registerOwner =
  (form: OwnerForm): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const device = getManagedDevice(getState());
    if (!device) {
      return false;
    }
    dispatch(setDeviceOwner(device));
    const body = createFormattedData({ ...form, model: device.properties.model ?? '' });
    return postClickDimensionsForm(body, getIsClickDimensionsProdEnabled(getState())).catch((error) => {
      devWarn('The form of a new owner could not be sent', error);
      return false;
    });
  };
