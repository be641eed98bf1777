import { bytesOf, headOf, joined, portOf, requestHead, textOf } from '../tcp/bytes';
import type { ConnectTcp } from '../tcp/tcp';
import type { HttpAnswer, SendHttp } from './http';
import { lostNetwork } from './lostNetwork';

/** Milliseconds. Whoever is on the same network answers at once, or is busy. */
const LONGEST_WAIT = 60_000;

/** The body of an answer that comes in pieces, each behind its length. Nothing until the last one is there. */
const unchunked = (bytes: Uint8Array) => {
  const pieces: Uint8Array[] = [];
  let at = 0;
  for (;;) {
    const lineEnd = bytes.indexOf(10, at);
    const length = Number.parseInt(textOf(bytes.subarray(at, lineEnd)), 16);
    const end = lineEnd + 1 + length;
    if (lineEnd < 0 || bytes.length < end + 2) {
      return undefined;
    }
    if (length === 0) {
      return joined(...pieces);
    }
    pieces.push(bytes.subarray(lineEnd + 1, end));
    at = end + 2;
  }
};

/** The answer, once all of it has come. Some devices tell no length: theirs ends with the connection. */
export const answerIn = (bytes: Uint8Array, method: string, isOver: boolean) => {
  const head = headOf(bytes);
  if (!head) {
    return undefined;
  }
  const { status, headers, length } = head;
  const rest = bytes.subarray(length);
  const told = headers.get('content-length');
  const hasNoBody = method === 'HEAD' || status === 204 || status === 304;
  if (hasNoBody) {
    return { status, body: new Uint8Array() };
  }
  if (headers.get('transfer-encoding')?.toLowerCase() === 'chunked') {
    const body = unchunked(rest);
    return body && { status, body };
  }
  const isWhole = told === undefined ? isOver : rest.length >= Number(told);
  return isWhole
    ? { status, body: rest.subarray(0, told === undefined ? undefined : Number(told)) }
    : undefined;
};

/**
 * Requests to devices whose certificate nobody vouches for: the system's own client takes no other, and writes the names of
 * headers as it likes.
 */
export const createTcpHttp =
  (connectTcp: ConnectTcp): SendHttp =>
  async (address, { method, headers, body = '', timeout = LONGEST_WAIT, trust = 'usual' }) => {
    if (typeof body !== 'string') {
      throw new TypeError('A device takes no forms');
    }
    const url = new URL(address);
    const content = bytesOf(body);
    const length: Record<string, string> =
      body || method !== 'GET' ? { 'Content-Length': String(content.length) } : {};
    const head = bytesOf(requestHead(method, url, { ...headers, ...length, Connection: 'close' }));

    return new Promise<HttpAnswer>((resolve, reject) => {
      let received = new Uint8Array();
      const settle = (outcome: () => void) => {
        clearTimeout(timer);
        connection.close();
        outcome();
      };
      const fail = (cause: unknown) => settle(() => reject(lostNetwork(cause)));
      const read = (isOver: boolean) => {
        const answer = answerIn(received, method, isOver);
        if (answer) {
          const text = textOf(answer.body);
          settle(() => resolve({ status: answer.status, url: address, text: async () => text }));
        }
        return answer;
      };
      const timer = setTimeout(() => fail(new Error('No answer came in time')), timeout);
      const connection = connectTcp(
        {
          address: url.hostname,
          port: portOf(url),
          trust: url.protocol === 'https:' ? trust : undefined,
        },
        {
          onOpen: () => {
            connection.send(joined(head, content)).catch(fail);
          },
          onBytes(bytes) {
            received = joined(received, bytes);
            read(false);
          },
          onEnd(error) {
            if (error || !read(true)) fail(error ?? new Error('The answer broke off'));
          },
        },
      );
    });
  };
