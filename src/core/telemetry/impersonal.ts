import { isRecord } from '@/platform/isRecord';
import { httpStatusOf } from '../rest/answer';
import { redact } from './redact';

/** Characters. The beginning of a longer message tells enough, and to look through all of it could take seconds. */
const LONGEST = 4000;
/** What a service has answered instead of JSON, also where another error or a notice repeats the message. */
const ANSWER = /\. Body:\n.*/s;
/** Browsers quote the text around the fault as it is, with quotation marks of its own. */
const NO_JSON = /".*"(?=(?:\.{3})? is not valid JSON)/s;
/** Browsers end with a text that isn't what the code expected, such as a page in the place of a record. */
const WRONG_VALUE = /(search for '.*?' in|on string|Iterator value) .*/s;
/** Users name these files. */
const FILE = /[^/"“”„«\n]+(?=\.gpx)/gi;
/** An address with all that belongs to it. */
const ADDRESS = /\b[a-z][a-z\d+.-]*:\/\/[^\s"'<>]*/gi;
/** The parts of a path that are the application's own words. From the first id, key or name on, nothing is told. */
const OWN_WORDS = /^([a-z][a-z\d+.-]*:\/\/[^/?#]*)((?:\/(?:v\d+|[a-z]+(?:[-_][a-z]+)*)(?=[/?#]|$))*)/i;
const MAIL = /[^\s"'<>:;,=/]+(?:@|%40)[^\s"'<>:;,&/]+/gi;
/** A text in quotes, also one that is cut off, and the colon behind a field's name. */
const QUOTED = /"((?:[^"\\]|\\.)*)(?:"(\s*:)?|$)/g;
const ACTION = /^[A-Z_]+\/[A-Z_]+$/;
/** As phones write them, each in its language. */
const PRINTED_QUOTES = /[“”„«].*?[“”»]/g;
const POSITION = /-?\d+\.\d{3,}/g;

const wordsOf = (address: string) => {
  const [, service = '', path = ''] = OWN_WORDS.exec(address) ?? [];
  return service + path;
};

/** Names of fields and of actions are ours. What else stands in quotes is somebody's words, or a service's. */
const impersonal = (text: string) =>
  String(redact(text.replace(ANSWER, '')))
    .slice(0, LONGEST)
    .replace(NO_JSON, '"…"')
    .replace(WRONG_VALUE, '$1 …')
    .replace(FILE, '…')
    .replace(ADDRESS, wordsOf)
    .replace(QUOTED, (whole, quoted: string, colon?: string) =>
      colon || ACTION.test(quoted) ? whole : '"…"',
    )
    .replace(PRINTED_QUOTES, '"…"')
    .replace(MAIL, '…')
    .replace(POSITION, '…');

/** A line of a stack tells where the code stands, in the words of one engine or the other. */
const FRAME = /^(\s+at |\S*@).*:\d+(:\d+)?\)?$/;
/** What others put into a browser's page stands there by the page's own address, which may be an invitation. */
const PAGE_END = /(:\/\/[^\s?#]*)[?#].*?(?=(:\d+){1,2}\)?$)/;

const aboutError = (error: Error): Error => {
  const { cause, message } = error;
  const status = httpStatusOf(cause);
  // A refusal's own words may be about the user, also where an error repeats them.
  const repeated =
    status !== undefined && isRecord(cause) && typeof cause.message === 'string' && cause.message;
  const told = new Error(impersonal(repeated ? message.replace(repeated, `HTTP ${status}`) : message));
  told.name = error.name;
  const frames =
    error.stack
      ?.replace(error.message, '')
      .split('\n')
      .filter((line) => FRAME.test(line))
      .map((line) => line.replace(PAGE_END, '$1')) ?? [];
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
