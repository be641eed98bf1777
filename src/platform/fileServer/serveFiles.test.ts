import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { delay } from '@/measures/time/promises';
import { bytesOf, textOf } from '../tcp/bytes';
import type { ListenTcp, Visitor } from '../tcp/listenTcp';
import { type FileServerEvent, serveFiles } from './serveFiles';

const SIZE = 600_000;
const files = {
  details: async () => ({ name: 'a.upd', size: SIZE, modified: 0, created: 0, isFolder: false }),
  readBytes: async (_path: string, range?: { start: number; length: number }) =>
    new Uint8Array(Math.min(range?.length ?? SIZE, SIZE - (range?.start ?? 0))),
};

let events: FileServerEvent[];
/** A unit that asks for a file, loses its connection once it has heard so many times, and pauses after each. */
let visit: (
  request: string,
  losesAfter?: number,
  pause?: number,
  address?: string,
) => { answer: string; bytes: number };
const settle = () => vi.advanceTimersByTimeAsync(3000);
const last = () => events.at(-1);

beforeEach(async () => {
  vi.useFakeTimers();
  events = [];
  const listenTcp: ListenTcp = async (onConnection) => {
    visit = (request, losesAfter, pause, address = '::ffff:10.0.0.7') => {
      const heard = { answer: '', bytes: 0, times: 0 };
      const visitor: Visitor = onConnection(
        {
          async send(bytes) {
            heard.times += 1;
            if (heard.times === 1) heard.answer = textOf(bytes);
            else heard.bytes += bytes.length;
            if (heard.times === losesAfter) visitor.onEnd(new Error('Out of range'));
            if (pause) await delay(pause);
          },
          close: () => {},
        },
        address,
      );
      visitor.onBytes(bytesOf(`GET /${request} HTTP/1.1\r\n\r\n`));
      return heard;
    };
    return { port: 1, close: () => {} };
  };
  const served = new Map([['ota_ab.zip', 'MFDUpdate/a.upd']]);
  await serveFiles({ listenTcp, files }, served, ['fe80::7', '10.0.0.7'], (event) => events.push(event));
});
afterEach(() => vi.useRealTimers());

it('gives out what it was given to serve, and tells how far that is', async () => {
  const [archive, other] = [visit('ota_ab.zip'), visit('a.upd')];
  await settle();
  expect([archive.answer.split('\r\n')[0], archive.bytes]).toEqual(['HTTP/1.1 200 OK', SIZE]);
  expect([other.answer.split('\r\n')[0], other.bytes]).toEqual(['HTTP/1.1 404 Not Found', 0]);
  expect(events[0]).toEqual({ type: 'CONNECTED', client: '::ffff:10.0.0.7' });
  expect(last()).toEqual({ type: 'DOWNLOAD_PROGRESS', fileName: 'ota_ab.zip', percentage: 100 });
});

it('takes nobody else for the unit', async () => {
  const neighbour = visit('ota_ab.zip', undefined, undefined, '10.0.0.8');
  await settle();
  expect([neighbour.answer, events]).toEqual(['', []]);
});

it('waits for a unit that has lost the connection, and says when it stays away', async () => {
  visit('ota_ab.zip', 2);
  await settle();
  visit('ota_ab.zip');
  await vi.advanceTimersByTimeAsync(20_000);
  expect(last()).toMatchObject({ percentage: 100 });

  visit('ota_ab.zip', 2);
  await vi.advanceTimersByTimeAsync(9000);
  expect(last()?.type).not.toBe('ERROR');
  await vi.advanceTimersByTimeAsync(1000);
  expect(last()).toEqual({ type: 'ERROR', error: new Error('The connection broke') });
});

it('goes on with a slow unit that has come again before its old connection broke', async () => {
  visit('ota_ab.zip', undefined, 12_000);
  visit('ota_ab.zip', 2);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(events.filter(({ type }) => type === 'ERROR')).toEqual([]);
  expect(last()).toMatchObject({ percentage: 100 });
});
