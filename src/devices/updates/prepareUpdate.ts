import { formatBytes } from '@/content/tracks/trip/tripFiles';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { modelIsZorvikMFD } from '../device/models';
import { onDisconnectedFromMfd } from '../network/monitor/unitLinks';
import { leadOverWifi } from '../network/wifiManager';
import { getManagedDevice } from '../registry/managedDeviceState';
import { fetchUpdate } from './fetchUpdate';
import { getManagedDeviceUpdate } from './managedDeviceUpdate';
import { tell } from './transfer/transferNotices';
import { hasEnoughSpaceForUpdate } from './updateFiles';

/** Brings the new software of the managed device to the phone, as its user has wished. */
export const prepareSoftwareUpdate = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const device = getManagedDevice(getState());
  const update = getManagedDeviceUpdate(getState());
  if (!device || !update) {
    return;
  }
  if (!getIsInternetReachable(getState())) {
    dispatch(tell({ title: 'connect_to_internet', description: 'no_internet_description' }));
    return;
  }
  const space = await hasEnoughSpaceForUpdate(update);
  if (!space.result) {
    const required_space = formatBytes(space.meta.requireSize, 1);
    dispatch(
      tell({
        title: 'not_enough_space',
        priorityDescription: t('not_enough_space_body', { required_space }),
      }),
    );
    return;
  }
  // The Wi-Fi of a unit may lead to no internet.
  leadOverWifi(false);
  if (modelIsZorvikMFD(device.properties.model)) dispatch(onDisconnectedFromMfd(device));
  await dispatch(fetchUpdate(device, update));
};
