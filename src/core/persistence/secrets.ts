import { outboxSecrets } from '../outbox/outboxSecrets';
import type { PersistedKey } from './persistedKeys';

export type Secrets = Record<string, string>;

/**
 * Parts a slice's stored form from the secrets in it. They are kept in the device's safe and put back at
 * the restore; files and backups never hold one.
 */
export interface SecretKeeper {
  cut(stored: unknown): { stored: unknown; secrets: Secrets };
  join(stored: unknown, secrets: Secrets): unknown;
}

/** An owner whose slice holds a passphrase, token or credential adds its line here. */
export const SECRET_KEEPERS: Partial<Record<PersistedKey, SecretKeeper>> = {
  offline: outboxSecrets,
};
