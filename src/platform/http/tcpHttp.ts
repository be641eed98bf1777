import { bytesOf, joined, portOf, requestHead, textOf } from '../tcp/bytes';
import type { ConnectTcp } from '../tcp/tcp';
import type { HttpAnswer, SendHttp } from './http';
import { lostNetwork } from './lostNetwork';
import { type Answer, createAnswerReader } from './readAnswer';

/** Milliseconds. Whoever is on the same network answers at once, or is busy. */
const LONGEST_WAIT = 60_000;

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
      const reader = createAnswerReader(method);
      const settle = (outcome: () => void) => {
        clearTimeout(timer);
        connection.close();
        outcome();
      };
      const fail = (cause: unknown) => settle(() => reject(lostNetwork(cause)));
      const take = (read: () => Answer | undefined) => {
        try {
          const answer = read();
          if (answer) {
            const text = textOf(answer.body);
            settle(() => resolve({ status: answer.status, url: address, text: async () => text }));
          }
        } catch (error) {
          fail(error);
        }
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
          onBytes: (bytes) => take(() => reader.add(bytes)),
          onEnd: (error) => (error ? fail(error) : take(reader.end)),
        },
      );
    });
  };
