import type { RootState } from '@/core/store/types';
import { getDownloaderTasks } from '@/core/transfers/downloaderState';
import { isAboard } from '@/platform/tcp/bytes';
import { getSoftwareUpdates, SoftwareUpdateStatus } from '../softwareUpdates';

const BUSY: readonly (SoftwareUpdateStatus | undefined)[] = [
  SoftwareUpdateStatus.processing,
  SoftwareUpdateStatus.transferring,
];

/** Whether something goes to a unit now, or comes from one: then the phone must not leave their Wi-Fi by itself. */
export const needsUnits = (state: RootState) =>
  getSoftwareUpdates(state).some(({ status }) => BUSY.includes(status)) ||
  getDownloaderTasks(state).some(({ url, percentage, error }) => isAboard(url) && percentage < 100 && !error);
