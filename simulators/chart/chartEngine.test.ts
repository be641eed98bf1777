/*
 * Checks the chart engine from outside, over HTTP and websocket, against a server started for each
 * test. The tests work through `aboard`: `control` calls the native side, `relay` gets a token
 * there and sends it along with its request, and `listen` gathers events. The engine has to be
 * started first, as its relay fails before that. Longer jobs are begun by one request and then
 * polled until their result or their packet counts tell that they are done.
 */
import { VectorTile } from '@mapbox/vector-tile';
import Pbf from 'pbf';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { type Simulators, startSimulators } from '../server';

let simulators: Simulators;
// Port 0 lets the system choose a free one. Orders, speed and space set by one test end with its
// server.
beforeEach(async () => {
  simulators = await startSimulators({ port: 0 });
});
afterEach(() => simulators.close());

const KEY = '00112233445566778899aabbccddeeff';

/** The native module and the relay, as an application on one device sees them. */
const aboard = (device = 'test-boat') => {
  const address = () => `${simulators.origin}/chart-engine/${device}`;
  // The arguments travel as a JSON array in the order of the native method, so their places count.
  const control = async (method: string, ...args: unknown[]) =>
    (await fetch(`${address()}/control/${method}`, { method: 'POST', body: JSON.stringify(args) })).json();

  return {
    control,
    start: (isOnline = true) =>
      control('startTelvar', 8443, '', '', true, null, '', '', '', '', null, isOnline),
    // A body makes it a POST, even an empty object, as in registering a device. DELETE has to be
    // named, with `undefined` for the body.
    relay: async (path: string, body?: unknown, method = body ? 'POST' : 'GET') => {
      const answer = await fetch(address() + path, {
        method,
        headers: { AuthToken: await control('getChallenge') },
        ...(body ? { body: JSON.stringify(body) } : {}),
      });
      // The code is the one inside the JSON, not the HTTP status, which only the bare `fetch`
      // calls look at.
      const { response_code, status, results } = await answer.json();
      return { code: response_code, status, results };
    },
    listen: () => {
      const events: unknown[] = [];
      const socket = new WebSocket(`${address().replace('http', 'ws')}/events`);
      // The list is returned empty and fills as events come in, so tests have to wait for its
      // contents.
      socket.onmessage = ({ data }) => events.push(JSON.parse(String(data)));
      return events;
    },
  };
};

describe('the chart engine', () => {
  it('listens from its start to its stop, to those who know its token', async () => {
    const { control, start, relay } = aboard();
    await expect(relay('/relay/regions')).rejects.toThrow();
    await start();
    expect(await control('isListening')).toBe(true);
    expect(await relay('/relay/regions')).toEqual({ code: 200, status: 'success', results: [] });
    // The engine is running here, so the 401 comes from the absent `AuthToken` alone.
    const stranger = await fetch(`${simulators.origin}/chart-engine/test-boat/relay/regions`);
    expect(stranger.status).toBe(401);
    await control('stopTelvar');
    await expect(relay('/relay/regions')).rejects.toThrow();
  });

  it('goes on without the internet', async () => {
    const { start, relay } = aboard();
    await start();
    simulators.orders.add({ drop: 'request' });
    expect(await relay('/relay/regions')).toMatchObject({ status: 'success' });
    // Shows that the order does drop requests. Without this, the success above would prove
    // nothing.
    await expect(fetch(`${simulators.origin}/reachability`)).rejects.toThrow();
  });

  it('has styles once its resources are mounted, and updates them', async () => {
    const { start, relay } = aboard();
    await start();
    expect(await relay('/relay/style/getstyles')).toMatchObject({ results: [] });
    const { status, results } = await relay('/relay/sdcards', { path: '/resources', key: KEY });
    expect(status).toBe('running');
    // The answer names the card, and the result of mounting is found under that name.
    const mount = `/relay/result/sdcards/mount/${results[0].sdcard}`;
    await vi.waitFor(async () => expect(await relay(mount)).toMatchObject({ status: 'success' }), 3000);

    const check = { indexurl: 'styles?timestamp=1' };
    expect(await relay('/relay/style/update-check', check)).toMatchObject({ results: [{ update: true }] });
    await relay('/relay/style/updatestyles', check);
    await vi.waitFor(
      async () =>
        expect(await relay('/relay/result/style/updatestyles')).toMatchObject({ status: 'success' }),
      3000,
    );
    // The same question as before the update, now answered with false: the new version has been
    // taken over.
    expect(await relay('/relay/style/update-check', check)).toMatchObject({ results: [{ update: false }] });
    const styles = (await relay('/relay/style/getstyles')).results;
    expect(styles).toContainEqual({ styleid: 'enc_night', version: '12' });
  });

  it('asks for an account token, and tells once of changes that come together', async () => {
    const { start, relay, listen } = aboard();
    await start();
    const events = listen();
    // The question for a token comes once the socket is connected. Changing settings earlier could
    // lose the notification, or put it in another place than `events[1]`.
    await vi.waitFor(() => expect(events).toEqual([{ name: 'GetJWToken', body: null }]));
    await relay('/plugin/chartsettings', { hrb: true, unknown: 1 });
    await relay('/plugin/chartsettings/categories', { dangers: false });
    // One question for a token and one notification for both changes make 2.
    await vi.waitFor(() => expect(events).toHaveLength(2));
    expect(events[1]).toMatchObject({ name: 'TelvarNotificationCallback', body: { type: 0 } });

    const [settings] = (await relay('/plugin/chartsettings?lan=en')).results;
    expect(settings).toMatchObject({ hrb: { type: 'boolean', value: true } });
    expect(settings).not.toHaveProperty('unknown');
    const [groups] = (await relay('/plugin/chartsettings/categories?lan=de')).results;
    // Sent as `dangers: false`, which is whether to show them, and told back as `hidden: true`.
    expect(groups.dangers).toMatchObject({ name: 'Gefahren', hidden: true });
    // Compared as entries because the order of the keys matters, which `toEqual` ignores in
    // objects: the kind comes before its name.
    expect(Object.entries(groups.dangers.features[2])).toEqual([
      ['OBSTRN', false],
      ['name', 'Hindernis'],
    ]);
  });

  it('keeps a region on board: registered, downloaded with pauses, deleted', async () => {
    const { control, start, relay } = aboard();
    await start();
    const card = '/relay/offline/sd/TVR-MOBILE-01';
    expect(await relay('/relay/device/checkregistration')).toMatchObject({ code: 404 });
    await relay('/relay/device/register', {});
    expect(await relay('/relay/device/register', {})).toMatchObject({ code: 409 });
    await relay('/relay/offline/sd', { bundle: 'TVR-MOBILE-01' });
    const geometry = 'POLYGON((10.5 59.7, 10.5 59.9, 10.8 59.9, 10.8 59.7, 10.5 59.7))';
    const [id] = (await relay('/relay/regions', { description: 'Fjord', geometry })).results;
    expect((await relay('/relay/regions')).results).toEqual([{ id, description: 'Fjord', geometry }]);

    const [{ update }] = (await relay(`${card}/newcontentinfo`)).results;
    // Cut off before the update, so that it begins but stays at 0 of 240 packets until the pause
    // is set.
    await control('setConnectivityState', false);
    await relay(`${card}/update`, { update: update.map((layer: { id: string }) => layer.id) });
    const progress = async () => (await relay(`${card}/update_state`)).results[0].update_state;
    expect(await progress()).toMatchObject({ packets_loaded: 0, total_packets: 240 });
    await relay(`${card}/update`, { command: 'pause' });
    await control('setConnectivityState', true);
    // The connection is back during these 100 ms, so only the pause can keep the count at 0.
    await new Promise((resolve) => setTimeout(resolve, 100));
    expect(await progress()).toMatchObject({ packets_loaded: 0 });
    await relay(`${card}/update`, { command: 'resume' });
    // A finished download is known by `total_packets` going back to 0, not by the loaded packets
    // reaching the total.
    await vi.waitFor(async () => expect((await progress()).total_packets).toBe(0), 8000);
    // Nothing is left to update, which is told as one empty object and not as an empty list.
    expect((await relay(`${card}/newcontentinfo`)).results).toEqual([{}]);

    await relay(`/relay/regions/${id}`, undefined, 'DELETE');
    const deletion = `/relay/result/regions/delete/${id}`;
    await vi.waitFor(async () => expect(await relay(deletion)).toMatchObject({ status: 'success' }), 3000);
    expect((await relay('/relay/regions')).results).toEqual([]);
  }, 15_000);

  it('draws without the map server what was downloaded, and nothing beside it', async () => {
    const { start, relay } = aboard();
    await start();
    // Lets the download end within the 3 seconds allowed below. The test before, at the usual
    // speed, allows 8.
    simulators.charts.speed = 10_000;
    await relay('/relay/device/register', {});
    await relay('/relay/offline/sd', { bundle: 'TVR-MOBILE-01' });
    const geometry = 'POLYGON((10.4 59.5, 10.4 59.9, 10.8 59.9, 10.8 59.5, 10.4 59.5))';
    await relay('/relay/regions', { description: 'Fjord', geometry });
    const card = '/relay/offline/sd/TVR-MOBILE-01';
    await relay(`${card}/update`, { update: ['standard_vector'] });
    await vi.waitFor(
      async () => expect((await relay(`${card}/update_state`)).results[0].update_state.total_packets).toBe(0),
      3000,
    );

    const style = await (
      await fetch(`${simulators.origin}/chart-engine/test-boat/relay/style?styleId=default`)
    ).json();
    const [tiles = ''] = style.sources['tovric-standard'].tiles;
    const draw = async (z: number, x: number, y: number) => {
      const address = tiles.replace('{z}', z).replace('{x}', x).replace('{y}', y);
      const bytes = await (await fetch(address)).arrayBuffer();
      const { BASE_AREAS } = new VectorTile(new Pbf(bytes)).layers;
      // A tile without the layer counts as one with no areas, so `kinds` becomes an empty list
      // instead of failing.
      const kinds = Array.from({ length: BASE_AREAS?.length ?? 0 }, (_, at) =>
        String(BASE_AREAS?.feature(at).properties.obj_type),
      );
      return { bytes, kinds: [...new Set(kinds)].sort() };
    };
    const inside: [number, number, number][] = [
      [3, 4, 2],
      [10, 542, 298],
      [13, 4337, 2388],
    ];
    // Drawn while the map server still answers, as the measure for the same tiles without it. The
    // bytes have to be equal too, not just the kinds.
    const online = await Promise.all(inside.map((tile) => draw(...tile)));
    simulators.orders.add({ drop: 'request' });
    expect(await Promise.all(inside.map((tile) => draw(...tile)))).toEqual(online);
    // This tile begins at 545 / 1024 * 360 - 180, about 11.6 degrees east, and the region ends at
    // 10.8, so nothing is drawn.
    expect((await draw(10, 545, 298)).kinds).toEqual([]);
    // Reaches from about 9.8 to 11.25 degrees east, wider than the region on both sides, and still
    // shows what is on board.
    expect((await draw(8, 135, 74)).kinds).toEqual(expect.arrayContaining(['DEPARE', 'LNDARE', 'SEAARE']));
  }, 15_000);

  it('loses packets, runs out of space and refuses as it is told', async () => {
    const { start, relay } = aboard();
    await start();
    Object.assign(simulators.charts, { speed: 10_000, lossyDownloads: 1, space: 1 });
    await relay('/relay/device/register', {});
    await relay('/relay/offline/sd', { bundle: 'TVR-MOBILE-01' });
    await relay('/relay/regions', { description: 'Fjord', geometry: 'POLYGON((1 1, 1 2, 2 2, 2 1, 1 1))' });
    const card = '/relay/offline/sd/TVR-MOBILE-01';
    // With a space of 1 the update is refused at once with 406, before any packet is counted.
    expect(await relay(`${card}/update`, { update: [] })).toMatchObject({ code: 406 });
    simulators.charts.space = 1e9;
    await relay(`${card}/update`, { update: [] });
    const state = async () => (await relay(`${card}/update_state`)).results[0].update_state;
    // No packets are left to load, yet 12 have failed: a download can end without being whole.
    await vi.waitFor(async () =>
      expect(await state()).toMatchObject({ total_packets: 0, packets_failed: 12 }),
    );
    // The command that ends a pause also fetches failed packets again. `lossyDownloads: 1` spoils
    // just the first round, so this one ends with none failed.
    await relay(`${card}/update`, { command: 'resume' });
    await vi.waitFor(async () =>
      expect(await state()).toMatchObject({ total_packets: 0, packets_failed: 0 }),
    );

    const refusal = { error_message: 'No', response_code: 502 };
    // The code stands in the body as well as in the status, since `relay` reads it from the body.
    simulators.orders.add({ path: '/chart-engine/*/relay/regions', status: 502, body: refusal });
    expect(await relay('/relay/regions')).toMatchObject({ code: 502 });
  });

  it('copies areas to the cards of a chartplotter on the network', async () => {
    const { start, relay } = aboard();
    await start();
    simulators.charts.speed = 10_000;
    const ip = '127.0.0.23';
    const charts = simulators.chartplotters.at(ip);
    // Puts two cards in the place of the first: A, which fails with 507, and B, which takes the
    // copy.
    charts?.cards.splice(0, 1, { sku: 'A', error: 507 }, { sku: 'B' });
    await relay('/relay/offline/sd', { bundle: 'TVR-MOBILE-01' });
    await relay('/relay/regions', { description: 'Fjord', geometry: 'POLYGON((1 1, 1 2, 2 2, 2 1, 1 1))' });
    await relay('/relay/offline/sd/TVR-MOBILE-01/update', { update: [] });
    // Gives the download time to end before its regions are copied.
    await new Promise((resolve) => setTimeout(resolve, 100));
    await relay('/relay/offline/sd/TVR-MOBILE-01/update_state');
    expect(await relay('/relay/networks/127.0.0.21', {})).toMatchObject({ code: 404 });
    await relay(`/relay/networks/${ip}`, {});
    await relay(`/relay/chartsynchronization/start?remote_ip=${ip}`);
    const result = () => relay('/relay/result/chartsynchronization');
    // Lists match only at equal length, so there are exactly three entries: the engine's own card,
    // then A with its error, then B.
    expect((await result()).results).toMatchObject([
      { sdcard: 'TVR-BASE-01' },
      { error_code: 507 },
      { sdcard: 'B' },
    ]);
    // The whole counts as a success although card A has failed, and the area arrives once.
    await vi.waitFor(async () => expect(await result()).toMatchObject({ status: 'success' }), 4000);
    expect(charts?.areas).toEqual(['Fjord']);
  }, 15_000);

  it('tells the tides of a day', async () => {
    const { start, relay } = aboard();
    await start();
    // The box is given as south, west, north, east, while the position in the answer has its
    // longitude first.
    const stations = (await relay('/plugin/t_c/tides?bbox=59.6,10.4,60,10.8')).results;
    expect(stations).toContainEqual({
      tide_id: 'kartverket.OSL',
      name: 'Oslo',
      position: [expect.closeTo(10.73, 2), expect.closeTo(59.91, 2)],
    });
    const [day] = (await relay('/plugin/t_c/tides/kartverket.OSL?year=2026&month=7&day=1&dstoffset=0'))
      .results;
    expect(day).toMatchObject({ station_id: 'kartverket.OSL', timezone: 2 });
    // 24 hours in steps of ten minutes make 144 values.
    expect(day.prediction).toHaveLength(144);
    expect(day.events.length).toBeGreaterThan(1);
  });
});
