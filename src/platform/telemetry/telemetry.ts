import type { SendHttp } from '../http/http';

/** Takes what the makers want to hear of: events of use, and errors. Nothing in it is personal or secret. */
export interface Telemetry {
  event(name: string, properties: Record<string, unknown>): void;
  error(report: Record<string, unknown>): void;
  /** The id under which everything goes out from now on; null for none. */
  identify(userId: string | null): void;
}

export interface TelemetryAddresses {
  events: string;
  errors: string;
}

/** A report that doesn't arrive is lost; nobody's voyage depends on it. */
export const createTelemetry = (addresses: TelemetryAddresses, http: SendHttp): Telemetry => {
  let userId: string | null = null;
  const post = (address: string, record: Record<string, unknown>) => {
    const body = JSON.stringify({ at: new Date().toISOString(), userId, ...record });
    http(address, { method: 'POST', headers: { 'Content-Type': 'application/json' }, body }).catch(() => {});
  };
  return {
    event: (name, properties) => post(addresses.events, { name, properties }),
    error: (report) => post(addresses.errors, report),
    identify: (id) => {
      userId = id;
    },
  };
};
