import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import type { AppThunk, RootState } from '@/core/store/types';
import type { GorlinModalParams } from '@/design';
import { t } from '@/i18n/texts';
import { formatBytes } from '@/measures/readable/bytes';
import { tell } from '@/ui/modals/tell';
import { modelIsZorvikMFD } from '../device/models';
import { onDisconnectedFromMfd } from '../network/monitor/unitLinks';
import { leadOverWifi } from '../network/wifiManager';
import { getManagedDevice } from '../registry/managedDeviceState';
import { fetchUpdate } from './fetchUpdate';
import { getManagedDeviceUpdate } from './managedDeviceUpdate';
import type { ManifestEntry } from './manifest';
import { hasEnoughSpaceForUpdate, isDeviceUpdateCached } from './updateFiles';

/** What its user has to see to before the phone can fetch an update. */
const obstacleTo = async (
  update: ManifestEntry,
  state: RootState,
): Promise<GorlinModalParams | undefined> => {
  if (!getIsInternetReachable(state)) {
    return { title: 'connect_to_internet', description: 'no_internet_description' };
  }
  const space = await hasEnoughSpaceForUpdate(update);
  if (space.result) {
    return undefined;
  }
  const required_space = formatBytes(space.meta.requireSize, 1);
  return { title: 'not_enough_space', priorityDescription: t('not_enough_space_body', { required_space }) };
};

/** Brings the new software of the managed device to the phone, as its user has wished. */
export const prepareSoftwareUpdate = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const device = getManagedDevice(getState());
  const update = getManagedDeviceUpdate(getState());
  if (!device || !update) {
    return;
  }
  // Another device of the same model may have brought it: then it can be had at sea too.
  if (!(await isDeviceUpdateCached(update))) {
    const obstacle = await obstacleTo(update, getState());
    if (obstacle) {
      dispatch(tell(obstacle));
      return;
    }
    // The Wi-Fi of a unit may lead to no internet.
    leadOverWifi(false);
    if (modelIsZorvikMFD(device.properties.model)) dispatch(onDisconnectedFromMfd(device));
  }
  await dispatch(fetchUpdate(device, update));
};
