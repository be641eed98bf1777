import { afterAll, afterEach, beforeAll, expect, it } from 'vitest';
import { openWorld, signIn, standAt, type World } from './browser';
import { countDrawings, countsDuring } from './drawings';
import { stored, untilAllIsSent } from './stored';

let world: World;
beforeAll(async () => {
  world = await openWorld();
  await countDrawings(world.context);
  await world.page.reload();
  await standAt(world, 59.65, 10.62);
});
afterEach(() => world.simulators.orders.clear());
afterAll(() => world?.close());

const press = (name: string) => world.page.getByRole('button', { name, exact: true }).last().click();

const drag = async (from: [number, number], to: [number, number], hold = 0) => {
  const { mouse } = world.page;
  await mouse.move(...from);
  await mouse.down();
  await world.page.waitForTimeout(hold);
  await mouse.move(...to, { steps: 8 });
  await world.page.waitForTimeout(300);
  await mouse.up();
};

/** From the boat to where the chart is pulled under the cross-hair. */
const drawRoute = async (isOnline = true) => {
  const { page } = world;
  await page.getByText('Plan', { exact: true }).click();
  await press('Create route');
  if (!isOnline) {
    // A notice tells that the router can't be asked.
    await press('OK');
  }
  await page.getByText('Select destination').click();
  await page.getByRole('button', { name: 'Save destination' }).waitFor();
  await page.waitForTimeout(1000);
  await drag([250, 200], [200, 80]);
  await press('Save destination');
  // The next button comes up under the finger.
  await page.waitForTimeout(500);
  await press('Create route');
  await page.getByRole('heading', { name: /details$/ }).waitFor();
};

interface SentRoute {
  name: string;
  route_places: { title?: string }[];
}
const saved = (): [string, string, number][] =>
  world.simulators.requests
    .filter(({ method, path }) => method !== 'GET' && path.includes('/routes'))
    .map(({ method, body }) => {
      const { name, route_places }: SentRoute = JSON.parse(JSON.stringify(body));
      return [method, name, route_places.filter(({ title }) => title).length];
    });

/** Puts a point into the route, and moves it on. */
const dragPoint = async () => {
  const added = world.page.getByRole('button', { name: 'Waypoint 2' });
  const isAdded = () =>
    drag([120, 230], [90, 200], 1000)
      .then(() => added.waitFor({ timeout: 10_000 }))
      .then(
        () => true,
        () => false,
      );
  await expect.poll(isAdded, { timeout: 60_000 }).toBe(true);
  return added;
};

it('draws a route, takes back a point that was dragged, and saves it', async () => {
  await signIn(world);
  const { page } = world;
  await drawRoute();
  const added = await dragPoint();
  await press('Undo');
  await added.waitFor({ state: 'detached' });
  await dragPoint();
  await press('Save');
  await page.getByText('Route saved').waitFor();
  expect(saved()).toEqual([['POST', 'Route 01', 3]]);
  await untilAllIsSent(world);
});

it('keeps a route that was drawn offline over a restart, and brings it to the cloud once', async () => {
  world.simulators.orders.add({ drop: 'request' });
  await world.restart();
  await drawRoute(false);
  await press('Simplify leg');
  await press('Save');
  await world.page.getByRole('heading', { name: 'Route 02', exact: true }).waitFor();
  await expect.poll(() => stored(world, 'offline')).toContain('Route 02');

  await world.restart();
  await world.page.getByText('Plan', { exact: true }).waitFor();
  world.simulators.requests.splice(0);
  world.simulators.orders.clear();
  await expect.poll(saved, { timeout: 60_000 }).toEqual([['POST', 'Route 02', 2]]);
  await world.page.getByText('Route saved').waitFor();
  await untilAllIsSent(world);
});

/** Back and forth over the fjord. */
const zigzag = (points: number, north: number) => ({
  type: 'LineString',
  coordinates: Array.from({ length: points }, (_, index) => [
    10.61 + (index % 2) * 0.01,
    north + index * 0.00001,
  ]),
});
const manyRoutes = Array.from({ length: 1000 }, (_, index) => ({
  _id: `r${index}`,
  client_id: `c${index}`,
  name: `Passage ${index}`,
  geometry: zigzag(10, 59.6 + index * 0.0001),
}));
const longWay = { geometry: zigzag(2000, 59.64), properties: { depth_res: { 0: 5 } } };

it('moves a point of a long route, among many others, and draws nothing else meanwhile', async () => {
  const { orders, requests } = world.simulators;
  orders.add({ method: 'GET', path: '/items/api/v4/routes', status: 200, body: manyRoutes });
  orders.add({ path: '/router', status: 200, body: { features: [longWay] } });
  requests.splice(0);
  const page = await world.restart();
  // Before it has seen that there is internet, a notice says that there is none.
  await expect.poll(() => requests.some(({ path }) => path.startsWith('/reachability'))).toBe(true);
  await drawRoute();
  await page.getByText(/^6\d\d\.\d+ nm$/).waitFor();
  await page.mouse.move(120, 230);
  await page.mouse.down();
  await page.waitForTimeout(800);
  await page.mouse.move(110, 220, { steps: 3 });
  await page.waitForTimeout(1000);
  const moved = await countsDuring(page, async () => {
    for (let step = 0; step < 50; step += 1) {
      await page.mouse.move(110 + step, 220 - step);
    }
    await page.waitForTimeout(300);
  });
  expect(moved).toMatchObject({ drawings: 0, changes: 0 });
  await page.mouse.up();
  await page.getByRole('button', { name: 'Waypoint 2' }).waitFor();
});
