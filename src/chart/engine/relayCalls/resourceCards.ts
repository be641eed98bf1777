import { path, relay } from './call';

// Folders of chart resources that the engine mounts as cards.

export interface ResourceCard {
  sdcard: string;
}

export const callGetSDCards = (authToken: string) => relay<ResourceCard>(authToken, '/relay/sdcards');

/** Mounts a folder. While that goes on, the answer names the new card. */
export const callSetSDCard = (folder: string, key: string, authToken: string) =>
  relay<ResourceCard>(authToken, '/relay/sdcards', 'POST', { path: folder, key });

export const callGetSDCardMount = (authToken: string, sdcard: string) =>
  relay(authToken, path`/relay/result/sdcards/mount/${sdcard}`);

export const callDeleteSDCard = (sdcard: string, authToken: string) =>
  relay(authToken, path`/relay/sdcards/${sdcard}`, 'DELETE');
