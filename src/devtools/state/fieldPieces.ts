import { redact } from '@/core/telemetry/redact';
import { isRecord } from '@/platform/isRecord';

/** Characters that a phone draws at once. */
const LONGEST = 3000;

/** At the end of a line, where there is one. */
const PIECE = new RegExp(`[^]{1,${LONGEST}}(?=\\n|$)|[^]{1,${LONGEST}}`, 'g');

/** Of slices that are still in use. A slice that has changed is another one. */
const made = new WeakMap<object, Map<string, string[]>>();

/**
 * What a field of a slice holds, without its secrets, in pieces that a list can draw one by one: some fields hold
 * thousands of places. It is made when it is asked for.
 */
export const fieldPieces = (slice: Record<string, unknown>, field: string): string[] => {
  const known = made.get(slice) ?? new Map<string, string[]>();
  made.set(slice, known);
  const before = known.get(field);
  if (before) {
    return before;
  }
  // A secret is known by the name of its field.
  const open = redact({ [field]: slice[field] });
  const text = JSON.stringify(isRecord(open) ? open[field] : undefined, null, 2) ?? '';
  const pieces = `${field}: ${text}`.match(PIECE)?.map((piece) => piece.replace(/^\n/, '')) ?? [];
  known.set(field, pieces);
  return pieces;
};
