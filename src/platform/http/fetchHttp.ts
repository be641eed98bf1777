import type { SendWritten } from './http';
import { inTime } from './impatient';
import { lostNetwork } from './lostNetwork';
import { LONGEST_TEXT, silenceAfter } from './patience';

/** A browser's way for all but forms. Only here it can be told to answer nothing from what it keeps. */
export const sendByFetch: SendWritten = async (address, { method, headers, body, timeout }) => {
  const patience = new AbortController();
  const heard = <Result>(work: Promise<Result>, longest: number) =>
    inTime(work, timeout ?? longest, 'No answer came in time').catch((error: unknown) => {
      patience.abort();
      throw lostNetwork(error);
    });
  const options: RequestInit = {
    method,
    headers,
    body,
    credentials: 'omit',
    mode: 'cors',
    cache: 'no-cache',
    signal: patience.signal,
  };
  const answer = await heard(fetch(address, options), silenceAfter(body));
  return { status: answer.status, url: answer.url, text: () => heard(answer.text(), LONGEST_TEXT) };
};
