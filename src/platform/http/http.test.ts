import { beforeEach, expect, it, vi } from 'vitest';
import { sendByFetch } from './fetchHttp';
import { withForms } from './forms';
import type { SendHttp } from './http';
import { impatient } from './impatient';
import { isLostNetwork, lostNetwork } from './lostNetwork';
import { sendByXml } from './xmlHttp';

/** Tells of a request what React Native's own does, in that order. */
class PlayedRequest {
  static HEADERS_RECEIVED = 2;
  static last: PlayedRequest;
  upload: { onprogress?: () => void } = {};
  onreadystatechange = () => {};
  onprogress = () => {};
  onload = () => {};
  onerror = (_cause: unknown) => {};
  onabort = (_cause: unknown) => {};
  readyState = 0;
  status = 0;
  responseURL?: string;
  responseText = '';
  headers: Record<string, string> = {};
  body: unknown;
  isAborted = false;

  constructor() {
    PlayedRequest.last = this;
  }
  open() {}
  setRequestHeader(name: string, value: string) {
    this.headers[name] = value;
  }
  send(body: unknown) {
    this.body = body;
  }
  abort() {
    this.isAborted = true;
    this.status = 0;
    this.onabort({ type: 'abort' });
  }
  begin() {
    this.status = 200;
    this.readyState = 2;
    this.onreadystatechange();
    this.responseURL = 'http://cloud/y';
  }
  bring(text: string) {
    this.responseText += text;
    this.readyState = 3;
    this.onreadystatechange();
    this.onprogress();
  }
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('XMLHttpRequest', PlayedRequest);
});
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

const PHOTO = {
  method: 'POST',
  headers: { 'Content-Type': 'multipart/form-data', 'x-api-token': 'a' },
  body: [
    { name: 'image', file: { path: 'file:///1', name: '1.jpg', type: 'image/jpeg' } },
    { name: 'latitude', text: '59' },
  ],
};
const send = withForms(sendByXml, (form, { name, file }) => form.append(name, new Blob(['…']), file.name));

it('tells of an answer that breaks off', async () => {
  const sent = send('http://cloud/x', { method: 'GET', headers: {} });
  await pass(1);
  PlayedRequest.last.begin();
  const answer = await sent;
  expect(answer).toMatchObject({ status: 200, url: 'http://cloud/y' });
  const text = answer.text().catch(isLostNetwork);
  PlayedRequest.last.bring('[{"title":');
  PlayedRequest.last.onerror({ type: 'error' });
  expect(await text).toBe(true);
});

it('lets a photo go up for hours, and gives up once nothing of it moves', async () => {
  const end = vi.fn();
  send('http://cloud/x', PHOTO).catch((error) => end(isLostNetwork(error)));
  await pass(1);
  const { headers, body, upload } = PlayedRequest.last;
  expect(headers).toEqual({ 'x-api-token': 'a' });
  expect(body instanceof FormData && [...body.keys()]).toEqual(['image', 'latitude']);
  for (let minute = 0; minute < 180; minute += 1) {
    upload.onprogress?.();
    await pass(60);
  }
  expect(end).not.toHaveBeenCalled();
  await pass(60);
  expect(end).toHaveBeenCalledWith(true);
  expect(PlayedRequest.last.isAborted).toBe(true);
});

it('gives a long text the time that it needs on the thinnest line', async () => {
  const end = vi.fn();
  const text = { method: 'POST', headers: {}, body: 'x'.repeat(10_000) };
  send('http://cloud/x', text).catch((error) => end(isLostNetwork(error)));
  await pass(100);
  expect(end).not.toHaveBeenCalled();
  await pass(100);
  expect(end).toHaveBeenCalledWith(true);
});

it('marks a network that a browser loses before the answer, and in its middle', async () => {
  const request = { method: 'GET', headers: {} };
  const lost = async () => {
    throw new TypeError('Load failed');
  };
  vi.stubGlobal('fetch', lost);
  expect(await sendByFetch('http://cloud/x', request).catch(isLostNetwork)).toBe(true);
  vi.stubGlobal('fetch', async () => ({ status: 200, url: '', text: lost }));
  const { text } = await sendByFetch('http://cloud/x', request);
  expect(await text().catch(isLostNetwork)).toBe(true);
});

it.each<[string, SendHttp]>([
  ['never begins', () => new Promise(() => {})],
  ['stops after its beginning', async () => ({ status: 200, url: '', text: () => new Promise(() => {}) })],
  [
    'breaks off',
    async () => ({ status: 200, url: '', text: () => Promise.reject(lostNetwork('connection reset')) }),
  ],
])('keeps nobody waiting longer than three seconds for an answer that %s', async (_how, http) => {
  const end = vi.fn();
  impatient(http)('http://cloud/x', { method: 'GET', headers: {} }).catch((error) =>
    end(isLostNetwork(error)),
  );
  await pass(3);
  expect(end).toHaveBeenCalledWith(true);
});
