import { isRecord } from '@/platform/isRecord';
import { networkRequest as sendRequest } from '../rest';
import { getUserQuarnData, getUserToken } from '../rest/userTokens';
import { store } from '../store/holder';
import { dispatchCatchError } from '../telemetry/reports';
import { changeBodyToken } from './outboxSecrets';
import type { OfflineEffect } from './queuedChange';
import { recordsIn, UPSERT } from './requestBody';

type Options = OfflineEffect['opts'];

/** A request that can't be sent, now or ever. */
export class UnsendableError extends Error {}

/**
 * A request may have waited for days: its headers go out with the tokens of the moment. The client sees to that of the
 * application's own; an account token stands in for it where there is one. A body keeps the token that it was made with,
 * unless the device's safe has lost that one.
 */
const withTokensOfNow = ({ headers, body, ...opts }: Options): Options => {
  const state = store().getState();
  const token = getUserToken(state);
  const bearer = getUserQuarnData(state)?.quarnAccessToken || token;
  return {
    ...opts,
    headers: 'Authorization' in headers ? { ...headers, Authorization: `Bearer ${bearer}` } : headers,
    body:
      typeof body === 'string'
        ? changeBodyToken(body, (made) => made || JSON.stringify(token).slice(1, -1))
        : body,
  };
};

/**
 * A request that may create what the cloud lacks is answered by the new ids alone, each with the place of its record in
 * the sent list. Gives the items behind them, as any other creation is answered.
 */
const createdItems = (body: unknown, answer: unknown): unknown => {
  const created: unknown = isRecord(answer) ? answer.upserted : answer;
  const sent = recordsIn(body);
  return (Array.isArray(created) ? created : []).flatMap((entry) => {
    const record = isRecord(entry) && typeof entry.index === 'number' ? sent[entry.index] : undefined;
    return record ? { ...record, _id: entry._id } : [];
  });
};

/** Sends one queued request and gives back the answer's body. */
export const networkRequest = async (url: string, opts: Options, params?: string): Promise<unknown> => {
  const target = params ? `${url}?${params}` : url;
  try {
    if (target.includes('undefined')) {
      throw new UnsendableError('Invalid parameter undefined found in url');
    }
    const answer = await sendRequest<unknown>(target, opts.method, withTokensOfNow(opts));
    return params === UPSERT ? createdItems(opts.body, answer) : answer;
  } catch (error) {
    dispatchCatchError(error);
    throw error;
  }
};

/** The items that an answer tells of: one, or a list of them. */
export const answeredItems = (answer: unknown): { _id: string; client_id: string }[] =>
  (Array.isArray(answer) ? answer : [answer]).flatMap((item) =>
    isRecord(item) && typeof item._id === 'string' && typeof item.client_id === 'string'
      ? [{ _id: item._id, client_id: item.client_id }]
      : [],
  );
