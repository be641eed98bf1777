import { isRecord } from '@/platform/isRecord';
import { dispatchCatchError } from '@/telemetry/reports';
import { httpStatusOf, networkRequest as sendRequest } from '../rest';
import { getUserQuarnData, getUserToken } from '../rest/userTokens';
import { store } from '../store/holder';
import type { OfflineEffect } from './queuedChange';

type Options = OfflineEffect['opts'];

/** A request that can't be sent, now or ever. */
export class UnsendableError extends Error {}

/** The account token of the moment, or the application's own where there is none. */
const withBearer = (opts: Options): Options => {
  if (!('Authorization' in opts.headers)) {
    return opts;
  }
  const state = store().getState();
  const token = getUserQuarnData(state)?.quarnAccessToken || getUserToken(state);
  return { ...opts, headers: { ...opts.headers, Authorization: `Bearer ${token}` } };
};

/**
 * What stopped a request. A cloud that refuses an old token says nothing against the change: where the service
 * that renews tokens was out of reach, its failure is what counts.
 */
const causeOf = (error: unknown): unknown => {
  const { error: renewal } = store().getState().userTokens;
  const isTokenRefused = (httpStatusOf(renewal) ?? 500) < 500;
  return httpStatusOf(error) === 401 && renewal !== undefined && !isTokenRefused ? renewal : error;
};

/** Sends one queued request and gives back the answer's body. */
export const networkRequest = async (url: string, opts: Options, params?: string): Promise<unknown> => {
  const target = params ? `${url}?${params}` : url;
  try {
    if (target.includes('undefined')) {
      throw new UnsendableError('Invalid parameter undefined found in url');
    }
    return await sendRequest(target, opts.method, withBearer(opts));
  } catch (error) {
    dispatchCatchError(error);
    throw causeOf(error);
  }
};

/** The items that an answer tells of: one, or a list of them. */
export const answeredItems = (answer: unknown): { _id: string; client_id: string }[] =>
  (Array.isArray(answer) ? answer : [answer]).flatMap((item) =>
    isRecord(item) && typeof item._id === 'string' && typeof item.client_id === 'string'
      ? [{ _id: item._id, client_id: item.client_id }]
      : [],
  );
