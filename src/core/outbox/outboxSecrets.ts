import { isRecord } from '@/platform/isRecord';
import type { SecretKeeper, Secrets } from '../persistence/secrets';
import { isStoredEntry, type StoredEntry } from './storedOutbox';

/** Some requests carry the API token in their body, beside the header. */
const TOKEN_IN_BODY = /("token":")((?:[^"\\]|\\.)*)(")/;

/** Puts another token, as it stands in JSON, into a body that has one. */
export const changeBodyToken = (body: string, change: (token: string) => string) =>
  body.replace(
    TOKEN_IN_BODY,
    (_all, before: string, token: string, after: string) => before + change(token) + after,
  );

type ChangeToken = (token: string, transaction: string) => string;

const withToken = (entry: StoredEntry, change: ChangeToken): StoredEntry => {
  const { meta } = entry.change;
  const { effect } = meta.offline;
  const { body } = effect.opts;
  if (typeof body !== 'string' || !TOKEN_IN_BODY.test(body)) {
    return entry;
  }
  const changed = changeBodyToken(body, (token) => change(token, String(meta.transaction)));
  const offline = { ...meta.offline, effect: { ...effect, opts: { ...effect.opts, body: changed } } };
  return { ...entry, change: { ...entry.change, meta: { ...meta, offline } } };
};

const withTokens = (stored: unknown, change: ChangeToken): unknown =>
  isRecord(stored) && Array.isArray(stored.outbox)
    ? {
        ...stored,
        outbox: stored.outbox.map((entry: unknown) =>
          isStoredEntry(entry) ? withToken(entry, change) : entry,
        ),
      }
    : stored;

/** Tokens in the bodies of waiting requests, by the number of the request. */
export const outboxSecrets: SecretKeeper = {
  cut(stored) {
    const secrets: Secrets = {};
    const clean = withTokens(stored, (token, transaction) => {
      secrets[transaction] = token;
      return '';
    });
    return { stored: clean, secrets };
  },
  join: (stored, secrets) => withTokens(stored, (_none, transaction) => secrets[transaction] ?? ''),
};
