import { resolveObjectURL } from 'node:buffer';
import { afterEach, expect, it, vi } from 'vitest';
import { createBeginTransfer } from './browser';

const kept = vi.hoisted(() => new Map<string, Uint8Array>());
vi.mock('../files/browser', () => ({
  files: {
    exists: async (path: string) => kept.has(path),
    readBytes: async (path: string) => kept.get(path),
    copy: async (address: string, path: string) =>
      kept.set(path, new Uint8Array((await resolveObjectURL(address)?.arrayBuffer()) ?? [])),
  },
}));
afterEach(() => vi.unstubAllGlobals());

const CONTENT = 'new software';

it.each([
  ['gives the rest', true],
  ['gives all of it again', false],
])('goes on with a file that broke off where the server %s', async (_what, givesRest) => {
  kept.clear();
  let breaksOff = true;
  const asked: (string | null | undefined)[][] = [];
  vi.stubGlobal('fetch', async (_address: string, { headers, cache }: RequestInit) => {
    const range = new Headers(headers).get('Range');
    asked.push([range, cache]);
    const start = givesRest && range ? Number.parseInt(range.slice('bytes='.length), 10) : 0;
    const parts = [CONTENT.slice(start, start + 4), CONTENT.slice(start + 4)];
    const body = new ReadableStream({
      pull(stream) {
        const part = parts.shift();
        if (part === undefined) stream.close();
        else if (breaksOff && parts.length === 0) stream.error(new TypeError('Failed to fetch'));
        else stream.enqueue(new TextEncoder().encode(part));
      },
    });
    return new Response(body, { status: start > 0 ? 206 : 200 });
  });
  const bring = () =>
    createBeginTransfer({ webOf: async (url) => url })(
      { id: '7', url: 'https://a.example/7.upd', destination: '7.upd' },
      '7.part',
    ).run(() => {});
  await expect(bring()).rejects.toThrow();
  breaksOff = false;
  expect(await bring()).toBe(true);
  expect(asked).toEqual([
    [null, 'no-cache'],
    ['bytes=4-', 'no-cache'],
  ]);
  expect(new TextDecoder().decode(kept.get('7.part'))).toBe(CONTENT);
});
