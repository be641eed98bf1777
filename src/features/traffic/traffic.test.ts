import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { PERSIST_STORE_FOLDER } from '@/app/createApplication';
import { type CloudAnswer, Run, type SentRequest } from '@/app/testing/run';
import { setConnection } from '@/core/deviceState/connectivity';
import { onBackgroundStateChange, onLocation, positionLost } from '@/core/location/locationState';
import { loginSuccess } from '@/core/session/authActions';
import { RadarBroadcastHandler, retryStrategy } from './liveTraffic';
import { setAISConnection, setTrafficConnection } from './trafficOperations';
import {
  disconnectReasons,
  getDisconnectReason,
  getIsAISEnabled,
  getIsTrafficEnabled,
  getRadarStatus,
  RADAR_STATUS,
} from './trafficState';
import { normalizeBatchMessages, normalizeMessages } from './vesselMessage';
import { getRadarFilteredVessels } from './vessels';

const keys = { auth_key: 'very-secret', tracking_id: 'user-u', created_at: '2026-01-01' };
const ferry = {
  tracking_id: 'ferry/1',
  loc: { lat: 59, lon: 10 },
  type: 'radar',
  boat_name: 'Ferry',
  speed: 1,
};
const tug = { client_id: 'tug', lat: 59.1, lon: 10.1, type: 'ais', meta: { BoatType: 'Tug' } };

let run: Run;
let traffic: RadarBroadcastHandler | undefined;
let hasKeys: boolean;
let found: object[];

const answer = ({ address, method }: SentRequest): CloudAnswer => {
  const { pathname } = new URL(address);
  if (pathname.endsWith('/user/radar')) {
    return hasKeys ? [200, keys] : [503, {}];
  }
  if (pathname.endsWith('/search/vessels')) {
    return [200, { items: found }];
  }
  if (pathname.includes('/radars/info/')) {
    return [200, { BoatType: 'Ferry' }];
  }
  // Another device has given the boat a name.
  return [200, { _id: 'u', ...(method === 'GET' ? { boat_info: { name: 'Sula' } } : {}) }];
};

const asked = (part: string) => run.sent.filter(({ address }) => address.includes(part)).length;
const find = () =>
  run.store.dispatch(
    onLocation({ latitude: 59, longitude: 10, altitude: 0, heading: 90, speed: 2, time: Date.now() }),
  );
const aboard = () => {
  find();
  run.store.dispatch(setConnection({ isInternetReachable: true, isConnected: true }));
  traffic = new RadarBroadcastHandler(run.store);
};
const wait = (seconds: number) => vi.advanceTimersByTimeAsync(1000 * seconds);
const socket = () => run.phone.connections.at(-1);
const frames = () => (socket()?.sent ?? []).map((text) => JSON.parse(text));
const tell = (type: string, data: unknown) => socket()?.tell(JSON.stringify({ type, data }));
const connect = async () => {
  run.store.dispatch(setTrafficConnection(true));
  await wait(0);
  socket()?.open();
  tell('registerReply', { code: '0' });
};

beforeEach(async () => {
  hasKeys = true;
  found = [tug, { client_id: 'ghost' }];
  run = await Run.start({ answer });
  run.store.dispatch(loginSuccess({ _id: 'u' }));
});
afterEach(() => {
  traffic?.stop();
  run.end();
});

it('reads reports as they come, and drops what has no place or identity', () => {
  const heading = (given: object) => normalizeMessages([{ ...ferry, ...given }])[0]?.heading;
  expect(heading({ heading: 511, meta: { Course: '123.6' } })).toBe(124);
  expect(heading({ heading: 511 })).toBe(0);
  expect(heading({ heading: 87.4 })).toBe(87);
  expect(normalizeBatchMessages([tug])[0]).toMatchObject({
    tracking_id: 'tug',
    loc: { lat: 59.1, lon: 10.1 },
    timestamp: expect.any(String),
  });
  expect(normalizeBatchMessages([tug])[0]).not.toHaveProperty('client_id');
  const lost = { ...ferry, loc: { lat: 91, lon: 181 } };
  expect(normalizeMessages([{ ...ferry, loc: { lat: 'north' } }, { loc: ferry.loc }, 'noise', lost])).toEqual(
    [],
  );
});

it.each([
  ['right', 0, 0],
  ['two days ahead', 48, 0],
  ['two days behind', -48, 0],
  ['right, and that of one sender ahead', 0, 500],
])(
  'takes a vessel of a search for as old as it is, on a phone whose clock is %s',
  (_clock, ahead, sender) => {
    const hour = 3_600_000;
    const found = Object.entries({ gone: 80, moored: 5, ferry: -sender }).map(([client_id, hours]) => ({
      ...tug,
      client_id,
      timestamp: new Date(Date.now() - (ahead + hours) * hour).toISOString(),
    }));
    const isOld = ({ heardAt = 0 }) => Date.now() - heardAt >= 24 * hour;
    expect(normalizeBatchMessages(found).map(isOld)).toEqual([true, false, false]);
  },
);

it('waits longer after each refusal, up to a minute', () => {
  expect([0, 1, 2, 3, 4, 10].map(retryStrategy)).toEqual([0, 5000, 20_000, 45_000, 60_000, 60_000]);
});

describe('switching on', () => {
  it('needs a position', async () => {
    run.store.dispatch(setTrafficConnection(true));
    await wait(1);
    expect(run.phone.alerts.at(-1)?.message).toContain('position is not known');
    expect(asked('traffic')).toBe(0);
  });

  it('registers, tells where the boat is, and shows what it hears every 15 seconds', async () => {
    aboard();
    await connect();
    expect(getRadarStatus(run.state)).toBe(RADAR_STATUS.CONNECTED);
    expect(Object.keys(frames()[0])).toEqual(['type', 'data', 'origin', 'correlation_id', 'admin_data']);
    expect(frames()[0]).toMatchObject({
      type: 'register',
      data: { auth_key: 'very-secret', loc: { lat: 59, lon: 10 }, at_sea: true, speed: 2, heading: 90 },
      admin_data: { receive_radius_km: 100, features: ['radar'], disable_broadcast: false },
    });
    tell('vessel', ferry);
    tell('vessel', { ...ferry, speed: 3 });
    socket()?.tell('no JSON');
    expect(run.state.radar.radarVessels).toHaveLength(1);
    await wait(15);
    expect(frames()[1]).toMatchObject({ type: 'location', data: { tracking_id: 'user-u' } });
    expect(getRadarFilteredVessels(run.state)).toMatchObject([
      { _id: 'ferry/1', speed: 3, details: { BoatType: 'Ferry' } },
    ]);
    expect(asked('/radars/info/ferry%2F1')).toBe(1);
    expect(asked('/radars/info/tug')).toBe(0);

    run.store.dispatch(setAISConnection(true));
    expect(frames().at(-1)).toMatchObject({ type: 'register', admin_data: { features: ['ais', 'radar'] } });
    expect(getRadarFilteredVessels(run.state)).toHaveLength(2);
    await wait(24 * 3600 + 15);
    tell('vessel', ferry);
    await wait(15);
    expect(run.state.radar.radarVessels.map(({ tracking_id }) => tracking_id)).toEqual(['ferry/1']);
  });

  it("keeps the vessels around while the phone's clock is a day ahead, and when it is put right", async () => {
    const now = Date.now();
    const hearOf = async (tracking_id: string) => {
      tell('vessel', { ...ferry, tracking_id, timestamp: new Date(now).toISOString() });
      await wait(15);
      return run.state.radar.radarVessels.map((vessel) => vessel.tracking_id);
    };
    vi.setSystemTime(now + 26 * 3_600_000);
    aboard();
    await connect();
    await hearOf('ferry');
    expect(await hearOf('sloop')).toContain('ferry');
    vi.setSystemTime(now + 60_000);
    expect(await hearOf('yawl')).toEqual(expect.arrayContaining(['ferry', 'sloop']));
  });

  it('leaves vessels that were heard since a search last knew of them, and asks nothing about those that have gone', async () => {
    aboard();
    await connect();
    tell('vessel', ferry);
    await wait(15);
    run.store.dispatch(setTrafficConnection(false));
    const report = (client_id: string, hours: number) => {
      const timestamp = new Date(Date.now() - hours * 3_600_000).toISOString();
      return { client_id, lat: 58, lon: 10, type: 'radar', timestamp };
    };
    found = [report('yawl', 0), report('ferry/1', 2), report('sloop', 72)];
    await connect();
    const known = run.state.radar.radarVessels.map(({ tracking_id, loc }) => `${tracking_id} at ${loc.lat}`);
    expect(known.sort()).toEqual(['ferry/1 at 59', 'tug at 59.1', 'yawl at 58']);
    expect(asked('/radars/info/sloop')).toBe(0);
  });

  it('keeps to the last wish of a user who presses on while it takes its time', async () => {
    aboard();
    run.store.dispatch(setTrafficConnection(true));
    run.store.dispatch(setAISConnection(true));
    run.store.dispatch(setTrafficConnection(false));
    await wait(0);
    expect([getIsTrafficEnabled(run.state), getIsAISEnabled(run.state)]).toEqual([false, true]);
  });
});

describe('a connection', () => {
  beforeEach(aboard);

  it.each([
    ['the number 0', { code: 0 }],
    ['another code', { code: '7' }],
  ])('that is answered by %s is refused, and tried anew', async (_case, data) => {
    run.store.dispatch(setTrafficConnection(true));
    await wait(0);
    for (const pause of [5, 20, 45]) {
      socket()?.open();
      tell('registerReply', data);
      expect(socket()?.state()).toBe('ended');
      const attempts = run.phone.connections.length;
      await wait(pause - 1);
      expect(run.phone.connections).toHaveLength(attempts);
      await wait(1);
      expect(run.phone.connections).toHaveLength(attempts + 1);
    }
  });

  it('comes back by itself on a boat that lies still, however often it breaks', async () => {
    await connect();
    socket()?.end();
    expect(getDisconnectReason(run.state)).toBe(disconnectReasons.ON_ERROR);
    await wait(0);
    expect(run.phone.connections).toHaveLength(2);
    socket()?.end();
    await wait(5);
    socket()?.end();
    await wait(20);
    expect(run.phone.connections).toHaveLength(4);
    socket()?.open();
    tell('registerReply', { code: '0' });
    expect(getRadarStatus(run.state)).toBe(RADAR_STATUS.CONNECTED);
  });

  it('rests in the background and without a network', async () => {
    await connect();
    run.store.dispatch(onBackgroundStateChange(true));
    expect([socket()?.state(), getDisconnectReason(run.state)]).toEqual([
      'ended',
      disconnectReasons.ON_BACKGROUND,
    ]);
    await wait(600);
    expect(run.phone.connections).toHaveLength(1);
    run.store.dispatch(onBackgroundStateChange(false));
    await wait(0);
    expect(run.phone.connections).toHaveLength(1);
    find();
    await wait(0);
    socket()?.open();
    tell('registerReply', { code: '0' });
    run.store.dispatch(setConnection({ isInternetReachable: false }));
    expect(getDisconnectReason(run.state)).toBe(disconnectReasons.ON_NETWORK_LOSS);
    expect(getIsTrafficEnabled(run.state)).toBe(true);
  });

  it('is tried anew when its registration is never answered, and not without a pause when it breaks each time', async () => {
    run.store.dispatch(setTrafficConnection(true));
    await wait(0);
    socket()?.open();
    await wait(35);
    expect(run.phone.connections).toHaveLength(2);
    for (const pause of [0, 5, 5]) {
      socket()?.open();
      tell('registerReply', { code: '0' });
      socket()?.end();
      const attempts = run.phone.connections.length;
      await wait(pause);
      expect(run.phone.connections).toHaveLength(attempts + 1);
    }
  });

  it('tells where the boat is, beside what another device has told of it', async () => {
    await connect();
    await wait(590);
    find();
    await wait(10);
    const told = run.sent.findLast(({ method }) => method === 'PUT');
    expect(JSON.parse(String(told?.body))).toEqual({
      boat_info: { name: 'Sula', geometry: { type: 'Point', coordinates: [10, 59] } },
    });
  });

  it('tells nobody where the boat was, and goes on bringing the vessels around, while the position is lost', async () => {
    await connect();
    run.store.dispatch(positionLost());
    const told = frames().length;
    tell('vessel', ferry);
    run.store.dispatch(setAISConnection(true));
    await wait(600);
    expect([frames().length, run.sent.some(({ method }) => method === 'PUT')]).toEqual([told, false]);
    expect(getRadarFilteredVessels(run.state)).toHaveLength(2);
    find();
    expect(run.phone.connections).toHaveLength(1);
    expect(frames().slice(told)).toMatchObject([
      { type: 'register', admin_data: { features: ['ais', 'radar'] } },
    ]);
    run.store.dispatch(positionLost());
    run.store.dispatch(setTrafficConnection(false));
    await wait(0);
    expect(frames().slice(told + 1)).toMatchObject([
      { type: 'register', admin_data: { features: ['ais'], disable_broadcast: true } },
    ]);
  });

  it('ends when the user switches it off, also while it can not be had', async () => {
    hasKeys = false;
    run.store.dispatch(setTrafficConnection(true));
    await wait(0);
    expect(run.phone.connections).toEqual([]);
    hasKeys = true;
    await wait(5);
    expect(run.phone.connections).toHaveLength(1);
    run.store.dispatch(setTrafficConnection(false));
    expect([socket()?.state(), getIsTrafficEnabled(run.state)]).toEqual(['ended', false]);
    await wait(600);
    expect(run.phone.connections).toHaveLength(1);
  });

  it('is there again after a restart, with keys that no file has seen', async () => {
    await connect();
    traffic?.stop();
    run = await run.restart();
    expect(run.phone.disk.entries.get(`${PERSIST_STORE_FOLDER}/radar`)).toContain('tug');
    expect([...run.phone.disk.entries.values()].join()).not.toContain('very-secret');
    aboard();
    socket()?.open();
    expect(frames()[0].data.auth_key).toBe('very-secret');
  });
});
