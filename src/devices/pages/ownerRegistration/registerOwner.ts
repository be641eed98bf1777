import { devWarn } from '@/core/liveLog/developmentLog';
import { getIsClickDimensionsProdEnabled } from '@/core/remoteFlags/remoteFlags';
import type { AppThunk } from '@/core/store/types';
import { setDeviceOwner } from '../../registry/deviceOperations';
import { getManagedDevice } from '../../registry/managedDeviceState';
import { postClickDimensionsForm } from '../../registry/ownerForms';
import { createFormattedData, type OwnerForm } from './ownerForm';

/**
 * Tells the maker whose the managed device is. Answers whether the maker has taken the form: only then the cloud hears of the
 * owner, whom nobody offers the form again.
 */
export const registerOwner =
  (form: OwnerForm): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const device = getManagedDevice(getState());
    if (!device) {
      return false;
    }
    const body = createFormattedData({ ...form, model: device.properties.model ?? '' });
    const isProduction = getIsClickDimensionsProdEnabled(getState());
    const isTaken = await postClickDimensionsForm(body, isProduction).catch((error) => {
      devWarn('The form of a new owner could not be sent', error);
      return false;
    });
    if (isTaken) dispatch(setDeviceOwner(device));
    return isTaken;
  };
