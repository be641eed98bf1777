import { expect, it, vi } from 'vitest';
import { createSendHttp } from './fetchHttp';
import { isLostNetwork } from './lostNetwork';

const send = createSendHttp((form, { name, file }) => form.append(name, new Blob(['…']), file.name));

it('gives up on a link that is half dead', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('fetch', (_address: string, { signal }: { signal: AbortSignal }) => {
    return new Promise((_, reject) => signal.addEventListener('abort', () => reject(signal.reason)));
  });
  const place = { method: 'POST', headers: {}, body: 'x'.repeat(700) };
  const request = send('http://cloud/x', place).catch(isLostNetwork);
  const photo = { ...place, body: [{ name: 'latitude', text: '59' }] };
  const upload = send('http://cloud/x', photo).catch(isLostNetwork);
  await vi.advanceTimersByTimeAsync(2 * 60_000);
  expect(await request).toBe(true);
  await vi.advanceTimersByTimeAsync(3_600_000);
  expect(await upload).toBe(true);
});

it('marks a network that is lost before the answer, and in its middle, whatever the system calls that', async () => {
  const lost = async () => {
    throw new TypeError('Load failed');
  };
  vi.stubGlobal('fetch', lost);
  expect(await send('http://cloud/x', { method: 'GET', headers: {} }).catch(isLostNetwork)).toBe(true);
  vi.stubGlobal('fetch', async () => ({ status: 200, url: '', text: lost }));
  const { text } = await send('http://cloud/x', { method: 'GET', headers: {} });
  expect(await text().catch(isLostNetwork)).toBe(true);
});

it('makes a form of its parts, and lets the network layer name its boundary', async () => {
  let sent: { headers?: object; body?: FormData } = {};
  vi.stubGlobal('fetch', async (_address: string, options: typeof sent) => {
    sent = options;
    return new Response('{}');
  });
  await send('http://cloud/x', {
    method: 'POST',
    headers: { 'Content-Type': 'multipart/form-data', 'x-api-token': 'a' },
    body: [
      { name: 'image', file: { path: 'file:///1', name: '1.jpg', type: 'image/jpeg' } },
      { name: 'latitude', text: '59' },
    ],
  });
  expect(sent.headers).toEqual({ 'x-api-token': 'a' });
  expect([...(sent.body?.keys() ?? [])]).toEqual(['image', 'latitude']);
});
