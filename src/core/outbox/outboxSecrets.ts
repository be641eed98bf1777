import type { UnknownAction } from '@reduxjs/toolkit';
import { isRecord } from '@/platform/isRecord';
import { PASSPHRASES, type SecretKeeper, type Secrets } from '../persistence/secrets';
import { isStoredEntry, type StoredEntry } from './storedOutbox';

/** Some requests carry the API token in their body, beside the header. */
const TOKEN_IN_BODY = /("token":")((?:[^"\\]|\\.)*)(")/;

/** Puts another token, as it stands in JSON, into a body that has one. */
export const changeBodyToken = (body: string, change: (token: string) => string) =>
  body.replace(
    TOKEN_IN_BODY,
    (_all, before: string, token: string, after: string) => before + change(token) + after,
  );

type ChangeSecret = (secret: string, name: string) => string;

/** What a device lets people in by, wherever its record stands in what follows a change. */
const withoutPassphrases = (value: unknown, change: ChangeSecret, place: string): unknown => {
  if (Array.isArray(value)) {
    return value.map((entry, index) => withoutPassphrases(entry, change, `${place}/${index}`));
  }
  return isRecord(value)
    ? Object.fromEntries(
        Object.entries(value).map(([name, field]) => [
          name,
          PASSPHRASES.includes(name) && typeof field === 'string'
            ? change(field, name === PASSPHRASES[0] ? place : `${place}/${name}`)
            : withoutPassphrases(field, change, `${place}/${name}`),
        ]),
      )
    : value;
};

const withMeta = (end: UnknownAction | undefined, change: ChangeSecret, place: string) =>
  end && { ...end, meta: withoutPassphrases(end.meta, change, place) };

const withSecret = (entry: StoredEntry, change: ChangeSecret): StoredEntry => {
  const { meta } = entry.change;
  const { effect, commit, rollback } = meta.offline;
  const { body } = effect.opts;
  const name = String(meta.transaction);
  const changed = typeof body === 'string' ? changeBodyToken(body, (token) => change(token, name)) : body;
  const offline = {
    ...meta.offline,
    effect: { ...effect, opts: { ...effect.opts, body: changed } },
    commit: withMeta(commit, change, `${name}/commit`),
    rollback: withMeta(rollback, change, `${name}/rollback`),
  };
  return { ...entry, change: { ...entry.change, meta: { ...meta, offline } } };
};

const withSecrets = (stored: unknown, change: ChangeSecret): unknown =>
  isRecord(stored) && Array.isArray(stored.outbox)
    ? {
        ...stored,
        outbox: stored.outbox.map((entry: unknown) =>
          isStoredEntry(entry) ? withSecret(entry, change) : entry,
        ),
      }
    : stored;

/** Tokens in the bodies of waiting requests, and passphrases in what follows them, by the number of the request. */
export const outboxSecrets: SecretKeeper = {
  cut(stored) {
    const secrets: Secrets = {};
    const clean = withSecrets(stored, (secret, name) => {
      secrets[name] = secret;
      return '';
    });
    return { stored: clean, secrets };
  },
  /** Earlier versions left some of them in the file. */
  join: (stored, secrets) => withSecrets(stored, (kept, name) => secrets[name] ?? kept),
};
