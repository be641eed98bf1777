import { beforeEach, expect, it, vi } from 'vitest';
import type { HttpAnswer, SendHttp } from '../http/http';
import { createTestFiles } from '../testing/testFiles';
import { relayAddress } from './relayAddress';
import { createServedEngine } from './servedEngine';

const ENGINE = 'http://engines.example/x_9';
const request = { method: 'GET', headers: {}, timeout: 1000 };
const answer = (text: string | (() => Promise<string>)): HttpAnswer => ({
  status: 200,
  url: '',
  text: typeof text === 'string' ? async () => text : text,
});

let disk: Map<string, string>;
const createEngine = (http: SendHttp) => {
  const uniqueId = async () => 'x/9';
  return createServedEngine({
    address: 'http://engines.example',
    http,
    files: createTestFiles(disk),
    identity: { systemName: '', brand: '', model: '', deviceId: '', uniqueId },
  }).chartEngine;
};
beforeEach(() => {
  vi.useFakeTimers();
  disk = new Map();
});

it('answers where the relay of this device would', async () => {
  const http = vi.fn(async () => answer('{}'));
  await createEngine(http).relay('https://localhost:8443/relay/regions', request);
  expect(http).toHaveBeenCalledWith(`${ENGINE}/relay/regions`, { method: 'GET', headers: {} });
  expect(relayAddress('https://localhost:8443/relay/style?styleId=enc')).toBe(
    `${ENGINE}/relay/style?styleId=enc`,
  );
  expect(relayAddress('https://tiles.example/relay/1')).toBe('https://tiles.example/relay/1');
});

it.each([
  ['Failed to connect to localhost', () => Promise.reject(new TypeError('fetch'))],
  ['unexpected end of stream', async () => answer(() => Promise.reject(new TypeError('body')))],
  ['timeout', () => new Promise<never>(() => {})],
])('says what stopped a call: %s', async (message, http) => {
  const outcome = createEngine(http)
    .relay('https://localhost:8443/relay/x', request)
    .catch((error) => error);
  await vi.advanceTimersByTimeAsync(1000);
  expect((await outcome).message).toBe(message);
});

it('leaves the index of its styles behind once its resources are mounted', async () => {
  const engine = createEngine(async (address) =>
    answer(
      address.endsWith('style_index.json')
        ? '{"Format":1}'
        : address.includes('control')
          ? 'null'
          : '{"status":"success"}',
    ),
  );
  await engine.TelvarUtils.startTelvar(8443, '', '', true, null, '', '', '', '', 'u1', true);
  await engine.relay('https://localhost:8443/relay/sdcards', request);
  expect(disk.size).toBe(0);
  await engine.relay('https://localhost:8443/relay/result/sdcards/mount/c1', request);
  expect([...disk]).toEqual([['/documents/u1/telvarsdk/resources/style_index.json', '{"Format":1}']]);
  // A page may be allowed to store nothing.
  disk.set = () => {
    throw new Error('denied');
  };
  const again = await engine.relay('https://localhost:8443/relay/result/sdcards/mount/c1', request);
  expect(again.status).toBe(200);
});

it('never lets a start overtake a stop', async () => {
  const ended: string[] = [];
  const engine = createEngine(async (address) => {
    const method = address.split('/').at(-1) ?? '';
    await new Promise((resolve) => setTimeout(resolve, method === 'stopTelvar' ? 500 : 10));
    ended.push(method);
    return answer('null');
  });
  engine.TelvarUtils.stopTelvar();
  engine.TelvarUtils.reStartTelvar();
  await vi.advanceTimersByTimeAsync(1000);
  expect(ended).toEqual(['stopTelvar', 'reStartTelvar']);
});

it('starts without waiting for tokens, sends each in its order, and asks for the charts once all of it is done', async () => {
  const calls: string[] = [];
  const engine = createEngine(async (address, { body }) => {
    const method = address.split('/').at(-1) ?? '';
    const given = method === 'setJWTToken' ? ` ${body}` : '';
    calls.push(`${method}${given}`);
    await new Promise((resolve) => setTimeout(resolve, method === 'startTelvar' ? 150 : 100));
    calls.push(`${method}${given} done`);
    return answer('null');
  });
  const { TelvarUtils } = engine;
  TelvarUtils.setJWTToken('a1');
  TelvarUtils.setJWTToken('a1');
  TelvarUtils.setJWTToken('a2');
  await vi.advanceTimersByTimeAsync(10);
  TelvarUtils.startTelvar(8443, '', '', true, null, '', '', '', '', 'u1', true);
  TelvarUtils.getChallenge();
  await vi.advanceTimersByTimeAsync(1000);
  expect(calls).toEqual([
    'setJWTToken ["a1"]',
    'startTelvar',
    'setJWTToken ["a1"] done',
    'setJWTToken ["a2"]',
    'startTelvar done',
    'setJWTToken ["a2"] done',
    'getChallenge',
    'getChallenge done',
  ]);
});

it('tells a token once more where it was lost, before anything is asked of the charts', async () => {
  const calls: string[] = [];
  const { TelvarUtils } = createEngine(async (address) => {
    const isFirst = calls.push(address.split('/').at(-1) ?? '') === 1;
    return isFirst ? { ...answer(''), status: 502 } : answer('null');
  });
  TelvarUtils.setJWTToken('a1');
  await TelvarUtils.getChallenge();
  expect(calls).toEqual(['setJWTToken', 'setJWTToken', 'getChallenge']);
});
