import { one, path, relay } from './call';

/** Chart content that the engine can fetch for one of its cards. */
export interface NewContent {
  sku_code: string;
  /** "create" while the card is still to be made. */
  whats_new?: string;
}

/** Fails with 404 while this device isn't registered. */
export const callDeviceIsRegistered = async (authToken: string) => {
  await relay(authToken, '/relay/device/checkregistration');
};

/** Fails with 409 when it is registered already. */
export const callDeviceRegister = async (authToken: string) => {
  await relay(authToken, '/relay/device/register', 'POST', {});
};

export const callCheckForNewContent = async (authToken: string) =>
  one(
    await relay<{ new_content_available: NewContent[] }>(authToken, '/relay/checkfornewcontent'),
    'Error getting the new content',
  );

/** Empties the engine's caches: that of the tiles, or "all" of them. */
export const callDeleteSdkClean = (authToken: string, what = 'tilecache') =>
  relay(authToken, path`/relay/sdkclean/${what}`, 'DELETE');

export const callLogsCreate = (authToken: string) =>
  relay(authToken, '/relay/logger?enable_file_log=true&min_log_level=debug');
