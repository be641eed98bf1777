import { isNumeric } from '@/measures/validators';
import { isRecord } from '@/platform/isRecord';

export const VESSEL_SOURCE_TYPES = { AIS: 'ais', RADAR: 'radar' } as const;

/** What the traffic service last heard of a vessel. */
export interface VesselMessage {
  tracking_id: string;
  loc: { lat: number; lon: number };
  boat_name?: string;
  /** ISO 8601. */
  timestamp: string;
  /** When this phone heard it, or could have, in milliseconds since 1970. */
  heardAt?: number;
  /** "radar" of other users of the application, "ais" of ships. */
  type?: string;
  /** Degrees, and metres per second. */
  heading?: number;
  speed?: number;
  at_sea?: boolean;
  meta?: Record<string, unknown>;
}

const isWithin = (value: unknown, limit: number) => isNumeric(value) && Math.abs(value) <= limit;

/**
 * One without an identity or a place can't be shown, and would come back from the disk at every start. A transponder
 * that doesn't know where it is says 91° north and 181° east.
 */
export const isVesselMessage = (value: unknown): value is VesselMessage =>
  isRecord(value) &&
  typeof value.tracking_id === 'string' &&
  value.tracking_id !== '' &&
  isRecord(value.loc) &&
  isWithin(value.loc.lat, 90) &&
  isWithin(value.loc.lon, 180);

/** A receiver that knows no heading. */
const RADAR_UNAVAILABLE_HEADING = 511;

const headingOf = ({ heading, meta }: Record<string, unknown>) => {
  if (heading !== RADAR_UNAVAILABLE_HEADING) {
    return Number(heading);
  }
  return isRecord(meta) ? Number.parseFloat(String(meta.Course)) : 0;
};

const sentAt = ({ timestamp }: Record<string, unknown>) => new Date(String(timestamp)).getTime();

/** Reports that came together, in the form in which they are kept. */
export const normalizeMessages = (reports: readonly unknown[]): VesselMessage[] => {
  const known = reports.filter(isRecord);
  const now = Date.now();
  // A search finds old ones too. Each carries its sender's clock, and the phone's may be wrong as well: a report is only
  // as old as both the newest of them and the phone tell.
  const newest = Math.min(now, Math.max(...known.map(sentAt).filter(Number.isFinite)));
  return known
    .map((report): unknown => ({
      ...report,
      timestamp: report.timestamp ?? new Date(now).toISOString(),
      heardAt: now - (Math.max(0, newest - sentAt(report)) || 0),
      heading: Math.round(headingOf(report) || 0),
    }))
    .filter(isVesselMessage);
};

/** What a search finds has its identity and place under other names. */
export const normalizeBatchMessages = (items: readonly unknown[]): VesselMessage[] =>
  normalizeMessages(
    items.filter(isRecord).map(({ client_id, lat, lon, ...item }) => ({
      ...item,
      tracking_id: client_id,
      loc: { lat, lon },
    })),
  );
