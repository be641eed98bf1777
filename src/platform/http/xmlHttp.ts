import { isContentType } from './forms';
import type { SendWritten } from './http';
import { inTime } from './impatient';
import { lostNetwork } from './lostNetwork';
import { patiently, silenceAfter } from './patience';

/** Milliseconds. An iPhone would give up after a minute of silence, and Android limits the whole by the same number. */
const A_DAY = 24 * 60 * 60_000;
/** Android sends no text without one. */
const TEXT = { 'Content-Type': 'text/plain;charset=UTF-8' };

/**
 * The only way to hear that an upload moves. On phones it is also the only one that tells of an answer that breaks off:
 * there Expo's `fetch` waits for its end for ever, or takes the beginning for the whole.
 */
export const sendByXml: SendWritten = async (address, { method, headers, body, timeout }) => {
  const request = new XMLHttpRequest();
  // React Native notes for good how long each address took, unless the request has a name.
  if ('setTrackingName' in request && typeof request.setTrackingName === 'function') {
    request.setTrackingName('http');
  }
  let begin = () => {};
  const beginning = new Promise<void>((resolve) => {
    begin = resolve;
  });
  const whole = patiently<string>(
    (onNews) =>
      new Promise((resolve, reject) => {
        const move = () => onNews(true);
        request.upload.onprogress = move;
        request.onprogress = move;
        request.onreadystatechange = () => {
          if (request.readyState === XMLHttpRequest.HEADERS_RECEIVED) begin();
        };
        request.onload = () => resolve(request.responseText);
        request.onerror = reject;
        request.ontimeout = reject;
        request.onabort = reject;
        request.open(method, address);
        request.withCredentials = false;
        request.timeout = A_DAY;
        const needsType = typeof body === 'string' && !Object.keys(headers).some(isContentType);
        for (const [name, value] of Object.entries({ ...headers, ...(needsType && TEXT) })) {
          request.setRequestHeader(name, value);
        }
        request.send(body);
      }),
    silenceAfter(body),
  );
  const heard = <Result>(work: Promise<Result>) =>
    (timeout === undefined ? work : inTime(work, timeout, 'No answer came in time')).catch(
      (error: unknown) => {
        request.abort();
        throw lostNetwork(error);
      },
    );
  await heard(Promise.race([beginning, whole]));
  return { status: request.status, url: request.responseURL || address, text: () => heard(whole) };
};
