import { isRecord } from '@/platform/isRecord';

const isThere = (value: unknown) => value !== undefined && value !== null;

const kindOf = (value: unknown) => {
  if (Array.isArray(value)) {
    return 'list';
  }
  return isThere(value) ? typeof value : 'nothing';
};

/**
 * What comes back from the disk, down to its single fields, where it is of the default's kind. Anything else was damaged
 * or is outdated, and the default stays. A default that is null or missing takes everything; no list takes a null.
 */
export const laidOver = <Value>(initial: Value, stored: unknown): Value => {
  if (isRecord(initial) && isRecord(stored)) {
    const fields = Object.entries(stored).map(([name, value]) => [name, laidOver(initial[name], value)]);
    return { ...initial, ...Object.fromEntries(fields) };
  }
  const given = Array.isArray(initial) && Array.isArray(stored) ? stored.filter(isThere) : stored;
  const isOfKind = (value: unknown): value is Value => !isThere(initial) || kindOf(value) === kindOf(initial);
  return isOfKind(given) ? given : initial;
};
