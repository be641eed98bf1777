import { createAction } from '@reduxjs/toolkit';

const BASE = 1_313_165_134;
/** The numbers of the notifications, in a row with others that the application has posted before. */
export const UPDATE_NOTIFICATIONS = { readyToInstall: BASE - 1, downloaded: BASE, found: BASE + 1 } as const;

/** What a notice of updates was about: the names of the devices, and the addresses of their files, in one order. */
export interface UpdateInfo {
  names: string[];
  urls: string[];
}
const about = (info: UpdateInfo) => ({ payload: info });

// For analytics: what users do with the notices.
export const OTAUpdateNotified = createAction('OTA_UPDATE_NOTIFICATION/NOTIFIED', about);
export const OTAUpdateClicked = createAction('OTA_UPDATE_NOTIFICATION/CLICKED', about);
export const OTAUpdateDownloadInitiated = createAction('OTA_UPDATE_NOTIFICATION/DOWNLOAD_INITIATED', about);
