import { redact } from '@/core/telemetry/redact';

/** A record as people read it, without its secrets. Everything that a bench shows of the state goes through here. */
export const printed = (record: unknown): string => JSON.stringify(redact(record), null, 2) ?? '';
