import { expect, it, vi } from 'vitest';
import { bytesOf } from '../tcp/bytes';
import type { TcpListener } from '../tcp/tcp';
import { createTcpHttp } from './tcpHttp';

/** Asks a unit, and gives what plays its side. */
const ask = () => {
  const heard: TcpListener[] = [];
  const http = createTcpHttp((_, listener) => {
    heard.push(listener);
    return { send: async () => {}, close: () => {} };
  });
  const answer = http('http://10.0.0.7/info', { method: 'GET', headers: {} }).then(
    async ({ status, text }) => `${status} ${await text()}`,
    ({ cause }: Error) => String(cause),
  );
  return { answer, unit: heard[0]! };
};

const CHUNKED = 'HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\n';
it.each([
  ['with its length', 'HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nSkjæ and more', '200 Skjæ'],
  ['that ends with the connection', 'HTTP/1.1 200 OK\r\n\r\nSkjærgård', '200 Skjærgård'],
  ['without a body', 'HTTP/1.1 204 None\r\nContent-Length: 9\r\n\r\n', '204 '],
  ['in pieces', `${CHUNKED}3\r\nSkj\r\nB;x=1\r\nærgård II\r\n0\r\n\r\n`, '200 Skjærgård II'],
  ['that breaks off', `${CHUNKED}3\r\nSkj\r\n`, 'broke off'],
  ['with a word for the length of a piece', `${CHUNKED}zz\r\n`, 'no length'],
  ['with a length below nothing', `${CHUNKED}-5\r\nSkjær\r\n`, 'no length'],
  ['with a length that never ends', `${CHUNKED}${'1'.repeat(200)}`, 'no length'],
  ['with a word for its length', 'HTTP/1.1 200 OK\r\nContent-Length: many\r\n\r\n', 'no length'],
  ['with a head that never ends', 'x'.repeat(20_000), 'no status'],
])('reads an answer %s, whole and byte by byte', async (_, said, read) => {
  const [whole, slow] = [ask(), ask()];
  whole.unit.onBytes(bytesOf(said));
  whole.unit.onEnd();
  for (const byte of bytesOf(said)) slow.unit.onBytes(Uint8Array.of(byte));
  slow.unit.onEnd();
  expect(await whole.answer).toContain(read);
  expect(await slow.answer).toBe(await whole.answer);
});

it('copies a long answer a few times, however small its pieces are, and gives up one without an end', async () => {
  const copy = vi.spyOn(Object.getPrototypeOf(Uint8Array.prototype), 'set');
  const { answer, unit } = ask();
  const size = 1_000_000;
  unit.onBytes(bytesOf(`HTTP/1.1 200 OK\r\nContent-Length: ${size}\r\n\r\n`));
  for (let sent = 0; sent < size; sent += 1000) unit.onBytes(new Uint8Array(1000).fill(97));
  const copied = copy.mock.calls.reduce((sum, [bytes]) => sum + (bytes as Uint8Array).length, 0);
  copy.mockRestore();
  expect((await answer).length).toBe(size + 4);
  expect(copied).toBeLessThan(5 * size);

  const endless = ask();
  endless.unit.onBytes(bytesOf('HTTP/1.1 200 OK\r\n\r\n'));
  for (let sent = 0; sent < 40; sent += 1) endless.unit.onBytes(new Uint8Array(1_000_000));
  expect(await endless.answer).toContain('too long');
});
