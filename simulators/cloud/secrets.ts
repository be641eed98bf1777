import { createHash, randomBytes } from 'node:crypto';
import type { Database } from './database';

const MINUTE = 60_000;

const LIFETIMES = {
  refresh: 90 * 24 * 60 * MINUTE,
  'login link': 60 * MINUTE,
  'one-time login': 5 * MINUTE,
};

type Purpose = keyof typeof LIFETIMES;

/**
 * Requests that fail together each refresh with the token that they hold, and an answer can get lost on
 * a poor link. So a refresh token stays good for a moment after its first use.
 */
const REFRESH_OVERLAP = MINUTE;

const hashOf = (secret: string) => createHash('sha256').update(secret).digest('hex');

/** Texts that let their holder in once. Only their hashes are kept. */
export class Secrets {
  constructor(private readonly database: Database) {}

  issue(purpose: Purpose, userId: string): string {
    const secret = randomBytes(24).toString('hex');
    const expiresAt = Date.now() + LIFETIMES[purpose];
    this.database.run('INSERT INTO secrets VALUES (?, ?, ?, ?)', hashOf(secret), purpose, userId, expiresAt);
    return secret;
  }

  /** Whose secret it is, if it is still good. */
  redeem(purpose: Purpose, secret: string): string | undefined {
    const now = Date.now();
    this.database.run('DELETE FROM secrets WHERE expires_at <= ?', now);
    const owner = this.database.text(
      'SELECT owner FROM secrets WHERE hash = ? AND purpose = ?',
      hashOf(secret),
      purpose,
    );
    this.database.run(
      'UPDATE secrets SET expires_at = min(expires_at, ?) WHERE hash = ? AND purpose = ?',
      purpose === 'refresh' ? now + REFRESH_OVERLAP : now,
      hashOf(secret),
      purpose,
    );
    return owner;
  }
}
