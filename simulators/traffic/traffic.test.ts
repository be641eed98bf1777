/*
 * Tests the traffic service over its socket and its HTTP search, with fresh simulators for each
 * test, and the made-up fleet by itself against the sea chart. `join` signs up a user, fetches
 * their keys and opens the socket, but doesn't register: a test has to call `register` before
 * other frames are accepted. What arrives is gathered in `frames`, where `say` looks for its reply
 * and `vessels` for the traffic.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { depthAt } from '../chart/depth/depths';
import { toWorld } from '../chart/geometry/world';
import { SeaChart } from '../chart/seaChart';
import { type Simulators, startSimulators } from '../server';
import { type Client, clientOf, signUp } from '../testing/client';
import { fleetOf, reportOf } from './fleet';

let simulators: Simulators;
let call: Client;
beforeEach(async () => {
  simulators = await startSimulators({ port: 0 });
  call = clientOf(simulators);
});
afterEach(() => simulators.close());

const HORTEN = { lat: 59.42, lon: 10.5 };

interface Frame {
  type: string;
  data: Record<string, unknown>;
}

/** A user who has switched the traffic on. */
const join = async (email: string, admin_data: object = {}) => {
  const { token } = await signUp(call, email);
  const keys = (await call('GET', 'v1/user/radar', { token })).body;
  // The server strips `/stage` from the path, so this also tests that the stage address leads to
  // the same service.
  const socket = new WebSocket(`${simulators.origin.replace('http', 'ws')}/stage/traffic/v1/ws`);
  const frames: Frame[] = [];
  socket.on('message', (text) => frames.push(JSON.parse(String(text))));
  // Listens from the start, so a close is noticed even if the test only waits for it later.
  const closed = new Promise((resolve) => socket.on('close', resolve));
  await new Promise((resolve) => socket.on('open', resolve));
  const admin = {
    receive_radius_km: 100,
    features: ['ais', 'radar'],
    disable_broadcast: false,
    ...admin_data,
  };
  const say = async (type: string, data: object) => {
    // Only frames from here on count, or the reply to an earlier frame of the same type would be
    // taken for this one.
    const before = frames.length;
    // `data` comes last, so a test can replace any of these, such as the position.
    const own = { loc: HORTEN, speed: 2, heading: 90, at_sea: true, tracking_id: keys.tracking_id, ...data };
    socket.send(JSON.stringify({ type, data: own, admin_data: admin }));
    const reply = () => frames.slice(before).find((frame) => frame.type === `${type}Reply`);
    await vi.waitFor(() => expect(reply()).toBeDefined());
    return reply()?.data.code;
  };
  const register = () => say('register', { auth_key: keys.auth_key });
  return {
    token,
    keys,
    frames,
    closed,
    say,
    register,
    vessels: () => frames.filter(({ type }) => type === 'vessel'),
  };
};

it('lets in whoever has the right keys, and tells them of the vessels that they want', async () => {
  const { say, register, vessels } = await join('radio@example.com', { features: ['ais'] });
  // Right tracking id, but not registered yet: the code is 1, as it is for a wrong key.
  expect(await say('location', {})).toBe('1');
  expect(await say('register', { auth_key: 'guessed' })).toBe('1');
  expect(await register()).toBe('0');
  expect(await say('location', {})).toBe('0');
  await vi.waitFor(() => expect(vessels().length).toBeGreaterThan(5), 10_000);
  // As a set, this fails as soon as a single vessel of another type has come through.
  expect(new Set(vessels().map(({ data }) => data.type))).toEqual(new Set(['ais']));
}, 20_000);

it('shows users to each other, unless they hide', async () => {
  const [one, other, hidden] = await Promise.all([
    join('one@example.com', { features: ['radar'] }),
    join('other@example.com'),
    join('hidden@example.com', { disable_broadcast: true }),
  ]);
  await call('PUT', 'v1/user', {
    token: other.token,
    body: { boat_info: { name: 'Tern', type: 'Sailboat' } },
  });
  for (const user of [one, other, hidden]) {
    await user.register();
  }
  // Hidden goes first and has its reply before the other speaks, so that it has had its chance to
  // show up among those seen.
  await hidden.say('location', {});
  await other.say('location', { loc: { lat: 59.43, lon: 10.5 } });
  const seen = () => one.vessels().filter(({ data }) => String(data.tracking_id).startsWith('user-'));
  // Exactly one: neither the hidden user nor the watcher's own boat may be in it.
  await vi.waitFor(() => expect(seen()).toHaveLength(1));
  expect(seen()[0]?.data).toMatchObject({ boat_name: 'Tern', speed: 2, loc: { lat: 59.43, lon: 10.5 } });
  const info = await call('GET', `v1/radars/info/${other.keys.tracking_id}`, { token: one.token });
  expect(info.body).toMatchObject({ BoatType: 'Sailboat' });
});

it('takes orders for its frames, and passes on what no service should send', async () => {
  const { register, say, frames, closed } = await join('unlucky@example.com');
  // A frame is given orders by a path that ends in its type. The status becomes the code of the
  // reply, and with `times: 1` the next attempt gets through.
  simulators.orders.add({ path: '/traffic/v1/ws/register', times: 1, status: 503 });
  expect(await register()).toBe('503');
  expect(await register()).toBe('0');
  simulators.traffic.send('{"type":"vessel"}');
  await vi.waitFor(() => expect(frames).toContainEqual({ type: 'vessel' }));
  // Dropping a frame doesn't just leave it without a reply, it closes the socket.
  simulators.orders.add({ path: '/traffic/v1/ws/location', times: 1, drop: 'request' });
  // Not awaited, as no reply will come; the catch takes the rejection when `say` tires of waiting.
  say('location', {}).catch(() => {});
  await closed;
});

it('finds the vessels around a position', async () => {
  const { token } = await signUp(call, 'looking@example.com');
  const search = async (query: string) => {
    const headers = { 'x-api-token': token };
    const answer = await fetch(`${simulators.origin}/traffic/v1/search/${query}`, { headers });
    return (await answer.json()).items;
  };
  // Wide enough to take in the whole fleet of 300, while the radius of 5 below has to leave most
  // of it out.
  const all = await search('vessels?lat=59.42&lon=10.5&radius=100');
  expect(all).toHaveLength(300);
  expect(all[0]).toMatchObject({ client_id: 'ais-0', lat: expect.any(Number), lon: expect.any(Number) });
  const near = await search('radars?lat=59.42&lon=10.5&radius=5');
  expect(near.length).toBeGreaterThan(0);
  expect(near.length).toBeLessThan(100);
  // The `client_id` from the search has to work as the id of this call too.
  expect((await call('GET', `v1/radars/info/${near[0].client_id}`, { token })).body).toHaveProperty(
    'Callsign',
  );
});

it('keeps every vessel on the water, all day long', async () => {
  const chart = await SeaChart.open();
  const aground: string[] = [];
  // Moored vessels are left out: they lie by the harbour and don't move.
  for (const vessel of fleetOf(60).filter(({ isMoored }) => !isMoored)) {
    // Looks at hours 0, 5, 10, 15 and 20.
    for (let hour = 0; hour < 24; hour += 5) {
      const { loc } = reportOf(vessel, hour * 3_600_000);
      const [x, y] = toWorld([loc.lon, loc.lat]);
      // Zoom 11 has 2048 tiles to a side, so a world position from 0 to 1 times 2048, rounded
      // down, is the tile's number: 0.53 falls in tile 1085.
      const depths = await chart.depthsAt(11, Math.floor(x * 2048), Math.floor(y * 2048));
      // Below zero is land. They are gathered so that a failure names each vessel and place at
      // once.
      if (depthAt(depths, x, y) < 0) aground.push(`${vessel.id} at ${loc.lat}, ${loc.lon}`);
    }
  }
  expect(aground).toEqual([]);
}, 30_000);
