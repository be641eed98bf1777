/*
 * Starts whole servers on free ports and tries them from outside, over HTTP and websockets:
 * ordered failures, lost requests, origins, restarts, static files and the addresses they listen
 * on. Tests get their servers from start, which notes them in running, and afterEach closes what
 * is noted there before it removes the test's folder. A test that closes a server itself has to
 * take it off that list.
 */
import { once } from 'node:events';
import { mkdir, mkdtemp, rm, utimes, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { WebSocket } from 'ws';
import { type Simulators, startSimulators } from './server';
import { clientOf, signUp } from './testing/client';

let folder: string;
const running: Simulators[] = [];

const start = async (options = {}) => {
  const simulators = await startSimulators({ port: 0, ...options });
  running.push(simulators);
  return simulators;
};

beforeEach(async () => {
  folder = await mkdtemp(path.join(tmpdir(), 'simulators-'));
});
afterEach(async () => {
  // splice(0) empties the list while handing over its servers, so the next test begins with none.
  // They close before the folder goes, since a data file in it may still be open.
  await Promise.all(running.splice(0).map(({ close }) => close()));
  await rm(folder, { recursive: true });
});

it('fails as ordered, in the order of the orders, and then works again', async () => {
  const { origin, orders } = await start();
  // Both orders fit /remote-config, and the older one goes first: it answers two requests with
  // 500, the next gets the 401, and the one after that the usual answer. /reachability fits
  // neither and uses up nothing.
  orders.add({ method: 'GET', path: '/remote-config', times: 2, status: 500, body: { code: 901 } });
  orders.add({ path: '/remote', times: 1, status: 401, body: '<h1>No</h1>' });
  const seen = async (address: string) => {
    const response = await fetch(origin + address);
    // The content type tells how a body was sent: an object as JSON, a string as HTML.
    return [response.status, response.headers.get('content-type')];
  };
  expect(await seen('/reachability')).toEqual([200, 'application/json']);
  expect(await seen('/remote-config')).toEqual([500, 'application/json']);
  expect(await seen('/stage/remote-config')).toEqual([500, 'application/json']);
  expect(await seen('/remote-config')).toEqual([401, 'text/html']);
  expect(await seen('/remote-config')).toEqual([200, 'application/json']);
});

it('loses a request before it is handled, or only its answer', async () => {
  const simulators = await start();
  const call = clientOf(simulators);
  const { token } = await signUp(call, 'unlucky@example.com');
  const create = (client_id: string) => call('POST', 'v2/places', { token, body: { client_id } });
  simulators.orders.add({ path: '/items/api/v2/places', times: 1, drop: 'request' });
  simulators.orders.add({ path: '/items/api/v2/places', times: 1, drop: 'answer' });
  // The calls wait for each other, so that the first meets the lost request and the second the
  // lost answer. To the caller both look alike.
  await expect(create('LOCAL-1')).rejects.toThrow();
  await expect(create('LOCAL-2')).rejects.toThrow();
  // toMatchObject also compares the length of a list, so this proves that LOCAL-1 was never
  // stored, while LOCAL-2 was, although its caller saw a failure.
  expect((await call('GET', 'v2/places', { token })).body).toMatchObject([{ client_id: 'LOCAL-2' }]);
});

it('takes the same orders over HTTP, and shows what it received', async () => {
  const { origin } = await start();
  // Without a body JSON.stringify gives undefined, which fetch needs for GET: it throws when a GET
  // has a body.
  const control = (method: string, name: string, body?: unknown) =>
    fetch(`${origin}/simulators/${name}`, { method, body: JSON.stringify(body) });
  await control('POST', 'orders', { path: '/reachability', delay: 30, status: 503 });
  const began = performance.now();
  const headers = { 'x-api-token': 'abc' };
  const answer = await fetch(`${origin}/reachability?a=1`, { method: 'POST', headers, body: '{"b":2}' });
  expect(answer.status).toBe(503);
  // The order waits 30 ms. The 5 ms between leave room for a timer and a clock that do not quite
  // agree.
  expect(performance.now() - began).toBeGreaterThan(25);
  // The list has just this one entry, so the call that placed the order is not in it. Headers that
  // fetch adds by itself do no harm, as only the named ones are compared.
  expect(await (await control('GET', 'requests')).json()).toMatchObject([
    { method: 'POST', path: '/reachability', query: 'a=1', headers, body: { b: 2 } },
  ]);

  await control('DELETE', 'requests');
  expect(await (await control('GET', 'requests')).json()).toEqual([]);
  await control('DELETE', 'orders');
  expect((await fetch(`${origin}/reachability`)).status).toBe(200);
  expect((await control('POST', 'orders', { times: 'many' })).status).toBe(400);
});

it('answers pages of this machine, refusals included, and no page from elsewhere', async () => {
  const { origin } = await start();
  // Node's fetch sends no preflight of its own, so the headers of a browser are set by hand.
  const ask = (from: string, method = 'GET') =>
    fetch(`${origin}/items/api/v1/user`, {
      method,
      headers: { Origin: from, 'Access-Control-Request-Headers': 'x-api-token,authorization' },
    });
  const preflight = await ask('http://localhost:8081', 'OPTIONS');
  expect(preflight.headers.get('access-control-allow-headers')).toBe('x-api-token,authorization');
  // Without a token the answer is 401, but it still names the origin: otherwise a browser would
  // hide the refusal from the page.
  const refused = await ask('http://localhost:8081');
  expect([refused.status, refused.headers.get('access-control-allow-origin')]).toEqual([
    401,
    'http://localhost:8081',
  ]);
  // The name begins with localhost but belongs to another host, so comparing only the beginning
  // would let it in.
  const foreign = await ask('http://localhost.example.com');
  expect([foreign.status, foreign.headers.get('access-control-allow-origin')]).toEqual([403, null]);
});

it('still knows its users after a restart, even when it was killed while it wrote', async () => {
  const dataFile = path.join(folder, 'data', 'cloud.sqlite');
  const first = await start({ dataFile });
  const { token } = await signUp(clientOf(first), 'faithful@example.com');
  await clientOf(first)('POST', 'v2/places', { token, body: { title: 'Home' } });
  await first.close();
  // Already closed, so it leaves the list, or afterEach would close it a second time.
  running.splice(0);
  // A lock left behind, as by a process that was killed. Its times are set to 1970, so that it
  // counts as long abandoned, and the second start has to get past it.
  await mkdir(`${dataFile}.lock`);
  await utimes(`${dataFile}.lock`, 0, 0);

  const second = await start({ dataFile });
  // The token from before the restart must still be good, not just the place.
  expect((await clientOf(second)('GET', 'v2/places', { token })).body).toMatchObject([{ title: 'Home' }]);
});

it('serves the built application beside the services, and nothing outside its folder', async () => {
  const webRoot = path.join(folder, 'web');
  await mkdir(path.join(webRoot, 'assets'), { recursive: true });
  await writeFile(path.join(webRoot, 'index.html'), 'the application');
  await writeFile(path.join(webRoot, 'assets', 'icon.svg'), '<svg/>');
  // Lies beside the web root, not in it, so that there is something to find one folder up.
  await writeFile(path.join(folder, 'secret.txt'), 'secret');
  const { origin } = await start({ webRoot });
  const read = async (address: string) => {
    const response = await fetch(origin + address);
    return `${response.status} ${await response.text()}`;
  };
  expect(await read('/')).toBe('200 the application');
  // No such file exists: a path like this gets the application, whereas a missing script below
  // gets a 404.
  expect(await read('/place/7')).toBe('200 the application');
  expect(await read('/assets/icon.svg')).toBe('200 <svg/>');
  expect(await read('/missing.js')).toMatch(/^404/);
  // The slash is encoded because fetch would resolve a plain ../ before sending, and the server
  // would never see it.
  expect(await read('/..%2fsecret.txt')).toMatch(/^404/);
  // Paths of the services come before the application's page, even where the answer is an error.
  expect(await read('/gateway/api')).toMatch(/^501 {"code":902/);
  expect(await read('/remote-config')).toMatch(/^200 {"/);
});

it('answers at other addresses of this machine only where it is told to', async () => {
  const ask = async (host?: string) => {
    const address = `http://127.0.0.2:${new URL((await start({ host })).origin).port}`;
    const socketFrom = (origin: string) => {
      const socket = new WebSocket(`${address.replace('http', 'ws')}/simulators/boat`, { origin });
      // once rejects when the socket reports an error first, be it a closed port or a refused
      // handshake, and both become the same word.
      return once(socket, 'open').then(
        () => 'open',
        () => 'refused',
      );
    };
    const status = fetch(`${address}/reachability`).then(
      (answer) => answer.status,
      () => 'refused',
    );
    // An Android phone names the address as the origin of its websockets, and a stranger's page its own name.
    return Promise.all([status, socketFrom(address), socketFrom('http://stranger.example')]);
  };
  expect(await ask()).toEqual(['refused', 'refused', 'refused']);
  expect(await ask('0.0.0.0')).toEqual([200, 'open', 'refused']);
});
