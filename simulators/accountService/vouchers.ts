import { randomBytes } from 'node:crypto';

const LIFETIME = 10 * 60_000;

/** Texts that stand for a value and are good once, for ten minutes. */
export class Vouchers<Value> {
  private readonly issued = new Map<string, { value: Value; expiresAt: number }>();

  issue(value: Value): string {
    const voucher = randomBytes(24).toString('base64url');
    this.issued.set(voucher, { value, expiresAt: Date.now() + LIFETIME });
    return voucher;
  }

  redeem(voucher: string): Value | undefined {
    const found = this.issued.get(voucher);
    this.issued.delete(voucher);
    return found && found.expiresAt > Date.now() ? found.value : undefined;
  }
}
