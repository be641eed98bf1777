import { platform } from '@/platform';
import { perRun } from '../store/holder';
import type { AppStore } from '../store/types';
import { checkStatus, httpStatusOf } from './answer';
import {
  constructEndpoint,
  fetchOpts,
  type Headers,
  type HttpMethod,
  type QueryParameters,
  type RequestOptions,
  type RequestWishes,
  tokenHeader,
} from './options';
import { type RenewalFailure, refreshToken } from './refreshToken';
import { getUserToken } from './userTokens';

interface TokenProvider {
  get(): string;
  /** Completes when the refresh has ended, whatever came of it. */
  refresh(): Promise<RenewalFailure | undefined>;
}
const provider = perRun<{ tokens?: TokenProvider }>(() => ({}));

/** Binds the client to the store, whose token it sends and refreshes. The locale stays for every refresh. */
export const initializeNetwork = ({ dispatch, getState }: AppStore, locale: string) => {
  provider().tokens = { get: () => getUserToken(getState()), refresh: () => dispatch(refreshToken(locale)) };
};

/** Requests that waited long, and whose stored copy holds no token, go out with the token of the moment. */
export const actualizeToken = (headers?: Headers): Headers | undefined => {
  const current = provider().tokens?.get();
  return headers && tokenHeader in headers && current ? { ...headers, [tokenHeader]: current } : headers;
};

const send = async <Body>(endpoint: string, { method, headers, body }: RequestOptions): Promise<Body> =>
  checkStatus<Body>(
    await platform().http(endpoint, { method, headers: actualizeToken(headers) ?? {}, body }),
  );

const isPrepared = (options: RequestWishes | RequestOptions): options is RequestOptions =>
  'constructedByOrvane' in options;

/** A service that refused has spoken; one that was out of reach may yet renew the token. */
const isRefusal = ({ error }: RenewalFailure) => (httpStatusOf(error) ?? 500) < 500;

/** Sends a request and reads its JSON. A 401 refreshes the token once and repeats the request once. */
export const networkRequest = async <Body = unknown>(
  url: string,
  method: HttpMethod,
  options: RequestWishes | RequestOptions = {},
  parameters?: QueryParameters,
): Promise<Body> => {
  const endpoint = constructEndpoint(url, parameters);
  const prepared = isPrepared(options) ? options : fetchOpts({ method, ...options });
  try {
    return await send<Body>(endpoint, prepared);
  } catch (error) {
    const { tokens } = provider();
    if (httpStatusOf(error) !== 401 || !tokens) {
      throw error;
    }
    const failure = await tokens.refresh();
    return send<Body>(endpoint, prepared).catch((again) => {
      if (httpStatusOf(again) === 401 && failure && !isRefusal(failure)) {
        // Callers take a 401 for the end of the session, and nobody knows yet whether it has ended.
        throw new Error('The token could not be renewed', { cause: failure.error });
      }
      throw again;
    });
  }
};
