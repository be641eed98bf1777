/*
 * Checks the boat both directly, by asking for its position at chosen moments, and over HTTP and a
 * WebSocket. Fresh simulators start before each test on a free port, so no voyage carries over.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { type Simulators, startSimulators } from '../server';

let simulators: Simulators;
beforeEach(async () => {
  simulators = await startSimulators({ port: 0 });
});
afterEach(() => simulators.close());

it('is at each position at its time, and keeps its speed where none is told', () => {
  const { boat } = simulators;
  const left = Date.now();
  const after = (seconds: number) => boat.position(left + 1000 * seconds);
  boat.sail([
    [10.6, 59.5, 0],
    [10.6, 59.6, 100],
    [10.6, 59.6, 160],
    [10.5, 59.6, 260],
  ]);
  expect(after(50)).toMatchObject({ latitude: expect.closeTo(59.55, 3), heading: 0, accuracy: 4 });
  // A tenth of a degree of latitude is about 11,120 metres, sailed in 100 seconds.
  expect(after(50)?.speed).toBeCloseTo(111.2, 0);
  // The second stretch has no length, so its 60 seconds are a wait at speed 0.
  expect(after(130)).toMatchObject({ latitude: 59.6, longitude: 10.6, speed: 0 });
  expect(after(210)).toMatchObject({ longitude: expect.closeTo(10.55, 3), heading: 270 });
  expect(after(9999)).toMatchObject({ longitude: 10.5, speed: 0 });

  boat.sail(
    [
      [10.6, 59.5],
      [10.6, 59.6],
    ],
    10,
  );
  // 10 knots is 18,520 / 3600 = 5.14 metres per second, and the way takes over 2100 seconds, so
  // the boat is still sailing.
  expect(after(1000)?.speed).toBeCloseTo(5.14, 2);
});

it('takes the pages with it when it is sent off from a terminal, and lets them go again', async () => {
  const address = `${simulators.origin}/simulators/boat`;
  const page = new WebSocket(address.replace('http', 'ws'));
  const heard: unknown[] = [];
  page.on('message', (text) => heard.push(JSON.parse(String(text))));
  await new Promise((resolve) => page.on('open', resolve));
  const positions = [
    [10.6, 59.5],
    [10.6, 59.6],
  ];
  await fetch(address, { method: 'POST', body: JSON.stringify({ positions, knots: 5 }) });
  await vi.waitFor(() =>
    expect(heard[0]).toMatchObject({ longitude: 10.6, latitude: expect.closeTo(59.5, 2) }),
  );
  await fetch(address, { method: 'DELETE' });
  // Mooring sends null, which tells a page to let go.
  await vi.waitFor(() => expect(heard.at(-1)).toBeNull());
  expect((await fetch(address, { method: 'POST', body: '{"positions":[[10]]}' })).status).toBe(400);
  // Without positions the first small fairway is sailed.
  expect((await fetch(address, { method: 'POST', body: '{}' })).status).toBe(200);
});
