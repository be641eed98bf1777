/*
 * Lists, reads and deletes the engine's offline bundles, addressing each by its `bundle` value.
 */
import { path, relay } from './call';

/** An offline map of earlier versions. */
export interface Bundle {
  bundle: string;
  name: string;
  bbox: number[];
}

export const callFetchOfflineBundles = (authToken: string) =>
  relay<Pick<Bundle, 'bundle'>>(authToken, '/relay/offline/bundles');

/**
 * An empty list gives undefined here, where `one` would throw, so callers must check.
 */
export const callFetchOfflineBundle = async (bundle: string, authToken: string) =>
  (await relay<Bundle>(authToken, path`/relay/offline/bundles/${bundle}`))[0];

export const callDeleteOfflineBundle = (bundle: string, authToken: string) =>
  relay(authToken, path`/relay/offline/bundles/${bundle}`, 'DELETE');
