import type { RootState } from '@/core/store/types';
import { i18n, t } from '@/i18n/texts';
import { getTimeAgoString } from '@/measures/readable';
import { getManagedDevice } from '../registry/managedDeviceState';

/** When waypoints, routes and tracks were brought in line with the managed device, for the user. */
export const getManagedMfdLastWRnTSyncDate = (state: RootState): string => {
  const device = getManagedDevice(state);
  if (!device) {
    return '';
  }
  const { last_wrnt_sync: time } = device.properties;
  return time
    ? t('last_sync', { time: getTimeAgoString(time, Date.now(), i18n) })
    : t('not_yet_been_sycnhronised');
};
