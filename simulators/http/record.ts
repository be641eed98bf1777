/*
 * Reads JSON request bodies and checks their form before other code uses them. The readers share
 * `parsedBody` and then narrow the result to a record or a list. What does not fit is thrown as a
 * `Refusal`, so callers go on with checked values only.
 */
import { refuse } from './refusal';

/** A JSON object of which nothing is known yet. */
export type JsonRecord = Record<string, unknown>;

/**
 * `typeof` says 'object' for null and for lists too, so both are ruled out separately.
 */
export const isRecord = (value: unknown): value is JsonRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

export const isText = (value: unknown): value is string => typeof value === 'string';

const parsedBody = async (request: Request): Promise<unknown> => {
  try {
    // Without `await` a failed parse would reject outside this `try`.
    return await request.json();
  } catch {
    return refuse('INVALID_CONTENT');
  }
};

export const recordBody = async (request: Request): Promise<JsonRecord> => {
  const body = await parsedBody(request);
  return isRecord(body) ? body : refuse('VALIDATION');
};

/**
 * One wrong entry refuses the whole list; an empty list passes.
 */
const listOf = <T>(body: unknown, isEntry: (entry: unknown) => entry is T): T[] =>
  Array.isArray(body) && body.every(isEntry) ? body : refuse('VALIDATION');

export const recordListBody = async (request: Request) => listOf(await parsedBody(request), isRecord);

export const textListBody = async (request: Request) => listOf(await parsedBody(request), isText);

/** Some saves send one record, others a list of them; each is answered in its own form. */
export const oneOrMany = async (request: Request, work: (records: JsonRecord[]) => JsonRecord[]) => {
  const body = await parsedBody(request);
  return isRecord(body) ? work([body])[0] : work(listOf(body, isRecord));
};

/**
 * An empty text counts as missing, and so does a value of another type, such as 5.
 */
export const optionalText = (record: JsonRecord, field: string): string | undefined => {
  const value = record[field];
  return isText(value) && value ? value : undefined;
};

export const requiredText = (record: JsonRecord, field: string): string =>
  optionalText(record, field) ?? refuse('VALIDATION');
