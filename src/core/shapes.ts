import { isRecord } from '@/platform/isRecord';

// What comes from outside may hold anything. A shape tells what of it can be read, and whoever reads it later needs no care.

/** Gives back what of a value can be read: itself where all of it can, and undefined where nothing can. */
export type Shape = (value: unknown) => unknown;

/** The same for a record, which stays of its type. */
export type RecordShape = <Kind>(value: Kind) => Kind | undefined;

export const number: Shape = (value) => (Number.isFinite(value) ? value : undefined);

/** A text, cut after so many characters. */
export const textOf =
  (longest: number): Shape =>
  (value) => {
    if (typeof value !== 'string') return undefined;
    return value.length > longest ? value.slice(0, longest) : value;
  };

/** Far more than anybody writes into one line. */
export const text = textOf(2000);

/** The first of them that can read it. */
export const oneOf =
  (...shapes: Shape[]): Shape =>
  (value) => {
    for (const shape of shapes) {
      const read = shape(value);
      if (read !== undefined) return read;
    }
    return undefined;
  };

const isThere = (value: unknown) => value !== undefined;

// Plain loops: a start and a download bring thousands of records at once, and lines of as many positions.

/** A list of what can be read of its entries. */
export const listOf =
  (entry: Shape): Shape =>
  (value) => {
    if (!Array.isArray(value)) return undefined;
    for (const one of value) {
      if (one === undefined || entry(one) !== one) return value.map(entry).filter(isThere);
    }
    return value;
  };

/** The same where no entry may lack: without one of them the others say nothing, or something else. */
export const wholeListOf = (entry: Shape): Shape => {
  const readable = listOf(entry);
  return (value) => {
    const read = readable(value);
    return Array.isArray(value) && Array.isArray(read) && read.length === value.length ? read : undefined;
  };
};

/** A list that is nothing without entries. */
export const filled =
  (list: Shape): Shape =>
  (value) => {
    const read = list(value);
    return Array.isArray(read) && read.length > 0 ? read : undefined;
  };

/** A record without those fields that can't be read; others pass. It is nothing without those that are needed. */
export const recordOf = (fields: Record<string, Shape>, ...needed: string[]): RecordShape => {
  const shapes = Object.entries(fields);
  return (value) => {
    if (!isRecord(value)) return undefined;
    let read = value;
    for (const [field, shape] of shapes) {
      const given = value[field];
      const left = given === undefined ? given : shape(given);
      if (left !== given) {
        read = { ...read, [field]: left };
        if (left === undefined) Reflect.deleteProperty(read, field);
      }
    }
    return needed.every((field) => read[field] !== undefined) ? read : undefined;
  };
};

/** Looks at each record once: whatever is stored is replaced when it changes, and most of it stays. */
export const once = (shape: RecordShape): RecordShape => {
  const known = new WeakSet<object>();
  return (value) => {
    const isObject = typeof value === 'object' && value !== null;
    if (isObject && known.has(value)) return value;
    const read = shape(value);
    if (typeof read === 'object' && read !== null) known.add(read);
    return read;
  };
};
