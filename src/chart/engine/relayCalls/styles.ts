/*
 * Builds the address of a chart style and asks the engine for its styles, their version and their
 * updates. An update is spread over separate calls: one checks the index, one posts the update and
 * one reads the result. The check and the update each build their own index address, so give both
 * the same `production`, or they concern different indexes.
 */
import { TELVAR } from '@/core/config';
import type { TelvarStyle } from '../telvarState';
import { one, relay } from './call';

/** Where the map loads a chart style from. Another `lastUpdate` makes it load the style anew. */
export const telvarStyleURL = (styleId: string, lastUpdate?: number) =>
  `${TELVAR.SET_STYLE_URL}${styleId}${lastUpdate ? `&lastUpdate=${lastUpdate}` : ''}`;

export const callGetTelvarStyles = (authToken: string) =>
  relay<TelvarStyle>(authToken, '/relay/style/getstyles');

export const callGetTelvarStyleVersion = async (authToken: string) =>
  one(
    await relay<{ version: string }>(authToken, '/relay/style/version'),
    'Error getting the version of the styles',
  );

/** The time keeps caches on the way from answering with an old index. */
const newestIndex = (timestamp: number, production: boolean) => ({
  indexurl: `${production ? TELVAR.STYLE_INDEX_URL : TELVAR.STYLE_INDEX_URL_STAGE}?timestamp=${timestamp}`,
});

/**
 * The record may lack `update`, so a successful answer can still leave it undefined.
 */
export const callUpdateCheckTelvarStyles = async (timestamp: number, authToken: string, production = true) =>
  one(
    await relay<{ update?: boolean }>(
      authToken,
      '/relay/style/update-check',
      'POST',
      newestIndex(timestamp, production),
    ),
    'Error updating the telvar styles',
  );

export const callPostUpdateTelvarStyles = (timestamp: number, authToken: string, production = true) =>
  relay(authToken, '/relay/style/updatestyles', 'POST', newestIndex(timestamp, production));

/**
 * Asks once without polling, and throws unless exactly one record comes back.
 */
export const callGetResultUpdateStyles = async (authToken: string) =>
  one(await relay(authToken, '/relay/result/style/updatestyles'), 'Error getting the result of the update');
