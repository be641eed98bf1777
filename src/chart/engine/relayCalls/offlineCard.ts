import { MOBILE_SD_CARD_NAME } from '../constants';
import { pollingTelvarCall } from '../relayRequest';
import { one, path, relay } from './call';

// The card on which the engine keeps the charts of this device.

export interface UpdateState {
  total_packets: number;
  packets_loaded: number;
  packets_failed: number;
}
export interface CardProgress {
  update_state: UpdateState;
}

/** A part of the chart that can be downloaded. */
export interface ChartLayer {
  id: string;
  /** Bytes. */
  disk_storage_size: number;
}
export interface ContentInfo {
  update?: ChartLayer[] | null;
}

export const callCreateSdCard = async (authToken: string, bundle = MOBILE_SD_CARD_NAME) =>
  one(await relay(authToken, '/relay/offline/sd', 'POST', { bundle }), 'Error creating the sd card');

export const callDeleteSdCard = async (authToken: string, card = MOBILE_SD_CARD_NAME) => {
  await relay(authToken, path`/relay/offline/sd/${card}`, 'DELETE');
};

const isEmpty = (record?: object) => !record || Object.keys(record).length === 0;

/** The progress of the update, or else the card's own record, which has the one of the last update. */
export const callGetSdCard = async (authToken: string, card = MOBILE_SD_CARD_NAME) => {
  const progress = await relay<CardProgress>(authToken, path`/relay/offline/sd/${card}/update_state`);
  const answer = isEmpty(progress?.[0])
    ? await relay<CardProgress>(authToken, path`/relay/offline/sd/${card}`)
    : progress;
  return one(answer, `Error getting the progress of the ${card}`);
};

export const callSdCardUpdateState = async (authToken: string, card = MOBILE_SD_CARD_NAME) =>
  one(
    await relay<CardProgress>(authToken, path`/relay/offline/sd/${card}/update_state`),
    `Error getting the update state ${card}`,
  );

/** Makes the engine look for new layers. Fails with 303 while it looks already. */
export const callSdCardNewContentInfo = async (authToken: string, card = MOBILE_SD_CARD_NAME) =>
  one(
    await relay<ContentInfo>(authToken, path`/relay/offline/sd/${card}/newcontentinfo`),
    `Error getting the content info for the sdcard ${card}`,
  );

/** What that look has found, once it has ended. */
export const callSdCardNewContentInfoDetail = async (authToken: string, card = MOBILE_SD_CARD_NAME) =>
  one(
    await pollingTelvarCall(relay<ContentInfo>, [
      authToken,
      path`/relay/result/offline/sd/newcontentinfo/${card}`,
    ]),
    `Error getting the detailed content info for the sdcard ${card}`,
  );

const changeDownload = async (authToken: string, card: string, change: Record<string, unknown>) => {
  await relay(authToken, path`/relay/offline/sd/${card}/update`, 'POST', change);
};
export const callSdCardStartDownload = (authToken: string, update: string[], card = MOBILE_SD_CARD_NAME) =>
  changeDownload(authToken, card, { update });
export const callSdCardStartDownloadResume = (authToken: string, card = MOBILE_SD_CARD_NAME) =>
  changeDownload(authToken, card, { command: 'resume' });
export const callSdCardStartDownloadPause = (authToken: string, card = MOBILE_SD_CARD_NAME) =>
  changeDownload(authToken, card, { command: 'pause' });
