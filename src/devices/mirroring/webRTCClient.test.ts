import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { type MirroringProgress, WebRTCClient } from './webRTCClient';

const OFFER = { type: 'offer', sdp: 'theirs' } as const;

let run: Run;
let progress: MirroringProgress[];
let client: WebRTCClient;
beforeEach(async () => {
  run = await Run.start();
  progress = [];
  const unit = { address: '192.168.1.9', token: 'let-me-in', certificate: 'AQID' };
  client = new WebRTCClient(unit, (now) => progress.push(now));
  client.startConnection();
});
afterEach(() => run.end());

const socket = () => run.phone.connections.at(-1)!;
const peer = () => run.phone.peers.at(-1)!;
const say = async (command: string, data?: object) => {
  socket().tell(JSON.stringify({ command, dataString: data && JSON.stringify(data) }));
  await vi.advanceTimersByTimeAsync(0);
};
const last = () => progress.at(-1);
const showPicture = async () => {
  socket().open();
  await say('device-online');
  await say('offer', OFFER);
  peer().listener.onPicture('picture');
  peer().listener.onState('connected');
};

it('answers the unit, which knows it by its token, and keeps early ways to it until there is an offer', async () => {
  expect(socket()).toMatchObject({
    address: 'wss://192.168.1.9:8444/api/v1/mirroring',
    wish: { trust: { certificate: 'AQID' }, headers: { Authorization: 'Bearer let-me-in' } },
  });
  // All at once, and the first word comes with the opening.
  socket().tell(JSON.stringify({ command: 'device-online' }));
  socket().open();
  const way = { candidate: 'candidate:1', sdpMid: '0', sdpMLineIndex: 0 };
  socket().tell(JSON.stringify({ command: 'onIceCandidate', dataString: JSON.stringify(way) }));
  socket().tell(JSON.stringify({ command: 'charging', dataString: 'no JSON' }));
  await say('offer', OFFER);
  expect(peer()).toMatchObject({ applied: [OFFER], candidates: [way] });
  peer().listener.onCandidate({ candidate: 'ours' });
  expect(socket().sent.map((text) => JSON.parse(text))).toEqual([
    { command: 'answer', dataString: '{"type":"answer","sdp":"ours"}' },
    { command: 'onIceCandidate', dataString: '{"candidate":"ours"}' },
  ]);
  expect([...peer().channels.keys()]).toEqual(['tap', 'hardkey', 'drag']);
  expect(progress).toEqual([]);
});

it('sends what the user does while the channel for it is open, and drops it otherwise', async () => {
  await showPicture();
  expect(last()).toEqual({ state: 'connected', picture: 'picture' });
  const channel = peer().channels.get('tap')!;
  client.send('tap', { x: 1 });
  channel.become('open');
  client.send('tap', { x: 2 });
  client.send('drag', { x: 3 });
  channel.become('closed');
  client.send('tap', { x: 4 });
  expect(channel.sent).toEqual([{ x: 2 }]);
});

it('shows no old picture while the unit is away, and the new one when it is back', async () => {
  await showPicture();
  const old = peer();
  // The direct connection may end before the unit's word has come.
  old.listener.onState('disconnected');
  await say('device-offline');
  await vi.advanceTimersByTimeAsync(5000);
  expect([last(), old.isClosed]).toEqual([{ state: 'connecting' }, true]);
  await showPicture();
  expect(peer()).not.toBe(old);
  expect(last()).toEqual({ state: 'connected', picture: 'picture' });
});

it('shows no old picture of a unit that begins anew without a word of its end, and lets nobody wait for ever', async () => {
  await showPicture();
  await say('device-online');
  expect(last()).toEqual({ state: 'connecting' });
  await vi.advanceTimersByTimeAsync(30_000);
  expect(last()).toEqual({ state: 'failed' });
});

const ends: [string, () => unknown][] = [
  ['the unit hangs up', () => socket().end()],
  ['the direct connection is lost', () => peer().listener.onState('disconnected')],
  ['a channel fails', () => peer().channels.get('drag')?.become('failed')],
  ['the unit speaks nonsense', () => say('offer').then(() => socket().tell('{'))],
];
it.each(ends)('shows no old picture, and fails, when %s', async (_case, end) => {
  await showPicture();
  await end();
  await vi.advanceTimersByTimeAsync(0);
  expect(last()?.picture).toBeUndefined();
  await vi.advanceTimersByTimeAsync(1000);
  expect(last()).toEqual({ state: 'failed' });
  expect([peer().isClosed, socket().state()]).toEqual([true, 'ended']);
});

it('fails on an offer from a unit that has not said that it is there', async () => {
  await say('offer', OFFER);
  expect(progress).toEqual([{ state: 'failed' }]);
});

it('says nothing more once it has been stopped', async () => {
  await say('device-online');
  client.stopConnection();
  await say('device-online');
  socket().end();
  expect([progress, run.phone.peers.length, peer().isClosed]).toEqual([[], 1, true]);
});
