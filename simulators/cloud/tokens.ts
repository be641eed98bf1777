import { randomBytes, randomUUID } from 'node:crypto';
import { type JWTPayload, jwtVerify, SignJWT } from 'jose';
import type { Database } from './database';

/** The services that people sign in with, and that vouch for them here. */
export type IdentityService = 'account-service' | 'facebook';

type Issuer = 'items' | IdentityService | 'account access' | 'account refresh';

const newKey = () => randomBytes(32).toString('hex');

/** Signed tokens (JWT). Each issuer signs with a key of its own, so that none passes for another's. */
export class Tokens {
  /** Life of an API token, in seconds. */
  lifetime = 3600;

  constructor(private readonly database: Database) {}

  issue(issuer: Issuer, claims: JWTPayload, lifetime = this.lifetime) {
    return new SignJWT(claims)
      .setProtectedHeader({ alg: 'HS256', typ: 'JWT' })
      .setIssuer(issuer)
      .setJti(randomUUID())
      .setIssuedAt()
      .setExpirationTime(Math.floor(Date.now() / 1000) + lifetime)
      .sign(this.key(issuer));
  }

  async read(issuer: Issuer, token: string): Promise<JWTPayload | undefined> {
    try {
      const { payload } = await jwtVerify(token, this.key(issuer), { issuer, algorithms: ['HS256'] });
      return payload;
    } catch {
      return undefined;
    }
  }

  /** From now on none of this issuer's tokens is good that was given out before. */
  expireAll(issuer: Issuer) {
    this.database.changeSetting(`key of ${issuer}`, newKey());
  }

  private key(issuer: Issuer) {
    return Buffer.from(this.database.setting(`key of ${issuer}`, newKey), 'hex');
  }
}
