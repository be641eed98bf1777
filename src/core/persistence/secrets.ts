import type { PersistedKey } from './persistedKeys';

/** The fields in which a device's record has the password of its own Wi-Fi. Some records have the second. */
export const PASSPHRASES = ['passphrase', 'passhprase'];

export type Secrets = Record<string, string>;

/**
 * Parts a slice's stored form from the secrets in it. They are kept in the device's safe and put back at
 * the restore; files and backups never hold one.
 */
export interface SecretKeeper {
  cut(stored: unknown): { stored: unknown; secrets: Secrets };
  join(stored: unknown, secrets: Secrets): unknown;
}

/** Of each slice that holds a passphrase, token or credential. */
export type SecretKeepers = Partial<Record<PersistedKey, SecretKeeper>>;
