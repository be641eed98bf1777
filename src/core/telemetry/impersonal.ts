import { isRecord } from '@/platform/isRecord';
import { CorruptedJSONError, httpStatusOf } from '../rest/answer';
import { redact } from './redact';

/** An address with all that belongs to it. */
const ADDRESS = /\b[a-z][a-z\d+.-]*:\/\/[^\s"'<>]*/gi;
/** The parts of a path that are the application's own words. From the first id, key or name on, nothing is told. */
const OWN_WORDS = /^([a-z][a-z\d+.-]*:\/\/[^/?#]*)((?:\/(?:v\d+|[a-z]+(?:[-_][a-z]+)*)(?=[/?#]|$))*)/i;
const MAIL = /[^\s"'<>:;,=/]+(?:@|%40)[^\s"'<>:;,&/]+/gi;
/** A text in quotes, also one that is cut off, and the colon behind a field's name. */
const QUOTED = /"((?:[^"\\]|\\.)*)(?:"(\s*:)?|$)/g;
const ACTION = /^[A-Z_]+\/[A-Z_]+$/;
const POSITION = /-?\d+\.\d{3,}/g;

const wordsOf = (address: string) => {
  const [, service = '', path = ''] = OWN_WORDS.exec(address) ?? [];
  return service + path;
};

/** Names of fields and of actions are ours. What else stands in quotes is somebody's words, or a service's. */
const impersonal = (text: string) =>
  String(redact(text))
    .replace(ADDRESS, wordsOf)
    .replace(QUOTED, (whole, quoted: string, colon?: string) =>
      colon || ACTION.test(quoted) ? whole : '"…"',
    )
    .replace(MAIL, '…')
    .replace(POSITION, '…');

/** A line of a stack tells where the code stands, in the words of one engine or the other. */
const FRAME = /^(\s+at |\S*@).*:\d+(:\d+)?\)?$/;

const aboutError = (error: Error): Error => {
  // Its own message is the address and the whole answer.
  const message = error instanceof CorruptedJSONError ? wordsOf(error.url) : impersonal(error.message);
  const told = new Error(message);
  told.name = error.name;
  const frames =
    error.stack
      ?.replace(error.message, '')
      .split('\n')
      .filter((line) => FRAME.test(line)) ?? [];
  told.stack = [String(told), ...frames].join('\n');
  return told;
};

/**
 * What the makers are told of a failure: what failed, where and why, and nothing of the user. Of a refused request
 * that is the status and the service's number for it.
 */
export const aboutFailure = (failure: unknown): unknown => {
  if (failure instanceof Error) {
    return aboutError(failure);
  }
  if (isRecord(failure)) {
    const { name, code, message } = failure;
    const httpStatus = httpStatusOf(failure);
    return httpStatus === undefined
      ? { name, code, message: typeof message === 'string' ? impersonal(message) : undefined }
      : { httpStatus, code };
  }
  return typeof failure === 'string' ? impersonal(failure) : failure;
};
