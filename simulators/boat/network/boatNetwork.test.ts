/*
 * Runs the simulated boat network against the application's own relay, TCP and HTTP code, as a
 * page would use them. Two units are aboard: one with ports, announcements and a hotspot, and one
 * that is only found as a service. The tests move a phone between networks, exchange data with the
 * first unit and then order faults. The units are declared once and shared, while the simulators
 * and the relay are made anew for each test.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { createBoatRelay } from '../../../src/platform/boatRelay/boatRelay';
import { createTcpHttp } from '../../../src/platform/http/tcpHttp';
import { createTcpSocket } from '../../../src/platform/socket/tcpSocket';
import { type Simulators, startSimulators } from '../../server';
import { webPort } from './ports';
import type { Unit } from './unit';

/**
 * The unit shows this on port 8444, and one request below trusts exactly this text.
 */
const CERTIFICATE = 'b3VyIG93bg==';
const helm: Unit = {
  id: 'helm',
  address: '127.0.0.21',
  ports: {
    2053: webPort({ connect: (socket) => socket.on('message', (text) => socket.send(`heard ${text}`)) }),
    6633: { serve: (connection) => connection.on('data', (bytes) => connection.write(bytes)) },
    8444: webPort({
      certificate: CERTIFICATE,
      // Sends back the path and the body, so a test can see what really arrived.
      answer: async (request) =>
        Response.json({ path: new URL(request.url).pathname, sent: await request.text() }),
    }),
  },
  announcements: [{ group: '239.2.1.1', port: 2052, every: 50, text: () => '{"Name":"Helm"}' }],
  hotspot: { name: 'Helm-21', passphrase: 'starboard' },
  details: { version: '64.2' },
};
const hub: Unit = {
  id: 'hub',
  address: '127.0.0.30',
  ports: {},
  services: [{ type: 'skarvelsettingsrestapi', name: 'Hub', port: 80, txt: { model: 'H1' } }],
};

let simulators: Simulators;
let page: ReturnType<typeof createBoatRelay>;
// The relay gets a WebSocket from the ws library as the global one. Its phone name has to be the
// one in the path that pick uses, or the choice of Wi-Fi would concern another phone.
beforeEach(async () => {
  vi.stubGlobal('WebSocket', WebSocket);
  simulators = await startSimulators({ port: 0, units: [helm, hub] });
  page = createBoatRelay(`${simulators.origin}/simulators/boat`, async () => 'this-phone');
});
afterEach(() => simulators.close());

const pick = (name: string, passphrase: string) =>
  fetch(`${simulators.origin}/simulators/boat/wifi/this-phone`, {
    method: 'POST',
    body: new URLSearchParams({ name, passphrase }),
  });
/**
 * Gathers datagrams and services in one list of texts, so a single expectation covers both. Errors
 * land there too and would make it fail.
 */
const heardBy = (relay: typeof page) => {
  const heard: string[] = [];
  const stops = [
    relay.datagrams.hear(
      { address: '239.2.1.1', port: 2052 },
      { onBytes: (bytes) => heard.push(Buffer.from(bytes).toString()), onError: () => heard.push('error') },
    ),
    relay.nearbyServices.browse('skarvelsettingsrestapi', {
      onFound: () => {},
      onResolved: ({ name, addresses, txt }) => heard.push(`${name} at ${addresses}: ${txt.model}`),
      onRemoved: (name) => heard.push(`no ${name}`),
      onError: () => heard.push('error'),
    }),
  ];
  return {
    heard,
    stop: () => {
      for (const stop of stops) stop();
    },
  };
};

it('lets a page hear who is on its Wi-Fi, and on the hotspot of a unit that one alone', async () => {
  const networks: unknown[] = [];
  page.watchWifi((joined) => networks.push(joined?.name));
  const { heard, stop } = heardBy(page);
  // Compared as sets, because the announcement repeats every 50 milliseconds and the order of
  // arrival is open.
  await vi.waitFor(() =>
    expect(new Set(heard)).toEqual(new Set(['{"Name":"Helm"}', 'Hub at 127.0.0.30: H1'])),
  );

  simulators.boatNetwork.change('helm', { hasHotspot: true });
  // A refused passphrase leaves the phone where it was: the networks seen further down are just
  // two.
  expect(await (await pick('Helm-21', 'port')).text()).toContain('The passphrase is wrong');
  // Emptied in place, since the listeners go on pushing to this same array. An old line about the
  // hub would spoil the next comparison.
  heard.splice(0);
  await pick('Helm-21', 'starboard');
  await vi.waitFor(() => expect(new Set(heard)).toEqual(new Set(['{"Name":"Helm"}', 'no Hub'])));
  expect(networks).toEqual(['Skjærgård', 'Helm-21']);
  // No internet there.
  await expect(fetch(`${simulators.origin}/reachability`)).rejects.toThrow();
  // With the hotspot gone the internet can be reached again, without another choice of network.
  simulators.boatNetwork.change('helm', { hasHotspot: false });
  expect((await fetch(`${simulators.origin}/reachability`)).status).toBe(200);
  stop();
});

it('speaks to units by bytes, websockets and HTTPS, as far as their certificate is trusted', async () => {
  const socket = createTcpSocket(page.connectTcp);
  const texts: (string | undefined)[] = [];
  // Longer than the shorter ways to write a length can tell.
  const long = 'å'.repeat(70_000);
  const link = socket('ws://127.0.0.21:2053', {
    onOpen: () => link.send(long),
    onText: (text) => texts.push(text),
    onEnd: (error) => texts.push(error?.message),
  });
  // Each å is two bytes in UTF-8, so about 140,000 bytes go each way, more than a 16-bit length
  // can hold.
  await vi.waitFor(() => expect(texts).toEqual([`heard ${long}`]));

  const http = createTcpHttp(page.connectTcp);
  // The ø makes this body six bytes for five characters, so a length counted in characters would
  // cut it short.
  const pair = { method: 'POST', headers: { Accept: 'a' }, body: 'Bjørn' };
  const { status, text } = await http('https://127.0.0.21:8444/pair?x=1', { ...pair, trust: 'any' });
  expect([status, JSON.parse(await text())]).toEqual([200, { path: '/pair', sent: 'Bjørn' }]);
  const exact = http('https://127.0.0.21:8444/', { ...pair, trust: { certificate: CERTIFICATE } });
  expect((await exact).status).toBe(200);
  // Neither the usual trust nor another pinned certificate accepts the unit.
  for (const trust of ['usual', { certificate: 'YW5vdGhlcg==' }] as const) {
    await expect(http('https://127.0.0.21:8444/', { ...pair, trust })).rejects.toThrow(
      'Network request failed',
    );
  }

  // Switching the unit off also ends a link that is already open, and its onEnd adds the message
  // looked for here.
  simulators.boatNetwork.change('helm', { isAway: true });
  await vi.waitFor(() => expect(texts.at(-1)).toContain('lost'));
});

it('makes the trouble that is ordered', async () => {
  const { boatNetwork, origin } = simulators;
  const http = createTcpHttp(page.connectTcp);
  // Gives the status or the cause of the failure as a plain value, so both can be expected alike.
  // It waits 300 milliseconds at most.
  const ask = () =>
    http('https://127.0.0.21:8444/', { method: 'GET', headers: {}, trust: 'any', timeout: 300 }).then(
      ({ status }) => status,
      ({ cause }: Error) => String(cause),
    );
  const order = (body: object) =>
    fetch(`${origin}/simulators/boat/units`, {
      method: 'POST',
      body: JSON.stringify({ unit: 'helm', ...body }),
    });

  expect((await order({ isSilent: true })).status).toBe(200);
  expect(await ask()).toContain('No answer came in time');
  // Each order lifts the trouble before it, so that only one is at work at a time.
  await order({ isSilent: false, breaksOff: true });
  expect(await ask()).toContain('broke');
  await order({ breaksOff: false, delay: 100 });
  expect(await ask()).toBe(200);
  // A delay of 100 fitted within the 300 milliseconds, 1000 does not.
  boatNetwork.change('helm', { delay: 1000 });
  expect(await ask()).toContain('No answer came in time');
  expect((await order({ isSilent: 'yes' })).status).toBe(400);

  // After an update it is another version.
  expect((await order({ version: '64.3' })).status).toBe(200);
  // The order changes the shared unit declared above, so the new version outlasts this test.
  expect(helm.details).toEqual({ version: '64.3' });
  // A version has to be text, and a detail the unit does not have is refused as well.
  expect((await order({ version: 64.4 })).status).toBe(400);
  expect((await order({ colour: 'red' })).status).toBe(400);
});
