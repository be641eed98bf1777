/*
 * Checks the example data that the server fills in when started with hasLife. It signs in as the
 * example skipper and reads the lists through the API as an application would. Then it compares
 * routes and tracks with the sea chart and follows a photo's link.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';
import { depthAt } from './chart/depth/depths';
import { type LngLat, toWorld } from './chart/geometry/world';
import { SeaChart } from './chart/seaChart';
import { type Simulators, startSimulators } from './server';
import { clientOf } from './testing/client';

let simulators: Simulators;
let list: (path: string) => Promise<Item[]>;

interface Item {
  name: string;
  geometry: { coordinates: LngLat[] };
  images: { links: { url: string } }[];
  places: { title: string }[];
  route?: Item;
}

beforeAll(async () => {
  simulators = await startSimulators({ port: 0, hasLife: true });
  const call = clientOf(simulators);
  const body = { source: 'local', email: 'skipper@example.com', password: 'sailing-away' };
  const { token } = (await call('POST', 'v1/tokens', { body })).body;
  list = async (path) => (await call('GET', path, { token })).body;
  // As patient as the tests are: a busy machine takes its time for two accounts.
}, 20_000);
afterAll(() => simulators.close());

it('has sailed on water, and plans to', async () => {
  const chart = await SeaChart.open();
  const zoom = 13;
  const depthUnder = async (position: LngLat) => {
    const [x, y] = toWorld(position);
    // At zoom 13 the world is 8192 tiles wide, so an x of 0.53 falls into column 4341.
    const [column, row] = [Math.floor(x * 2 ** zoom), Math.floor(y * 2 ** zoom)];
    return depthAt(await chart.depthsAt(zoom, column, row), x, y);
  };
  // Shares that hold no route drop out here.
  const shares = (await list('v1/user/shares')).flatMap(({ route }) => route ?? []);
  const lines = [...(await list('v4/routes')), ...(await list('v1/tracks')), ...shares];
  // Without the count, empty lists would pass, as the loop would have nothing to check.
  expect(lines).toHaveLength(9);
  for (const { name, geometry } of lines) {
    const depths: number[] = [];
    for (const [index, to] of geometry.coordinates.entries()) {
      // The first point has no predecessor and is measured against itself. Every later leg is
      // sampled in steps of 2%, since a line can cross land between two points that lie in water.
      const from = geometry.coordinates[index - 1] ?? to;
      for (let share = 0; share < 1; share += 0.02) {
        depths.push(
          await depthUnder([from[0] + share * (to[0] - from[0]), from[1] + share * (to[1] - from[1])]),
        );
      }
    }
    // The name is on both sides only so that a failure tells which line runs too shallow.
    expect([name, Math.min(...depths) > 2]).toEqual([name, true]);
  }
});

it('shows its trips with their places and photos', async () => {
  const [latest] = await list('v1/tracks');
  expect(latest).toMatchObject({ name: 'To Holmsbu for waffles', places: [{ title: 'Waffles at Holmsbu' }] });
  const photo = await fetch(latest?.images[0]?.links.url ?? '');
  expect(photo.headers.get('content-type')).toBe('image/png');
  expect(await list('v2/places')).toHaveLength(12);
});
