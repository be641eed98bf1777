import { afterAll, beforeAll, expect, it } from 'vitest';
import { openWorld, signIn, type World } from './browser';

let world: World;
beforeAll(async () => {
  world = await openWorld();
  await world.context.grantPermissions(['geolocation']);
  await world.context.setGeolocation({ latitude: 59.65, longitude: 10.62 });
});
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

it('draws a route, takes back a point that was dragged, and saves it', async () => {
  await signIn(world);
  const { page } = world;
  // Once, a notice tells what the charts don't cover.
  await page.getByRole('button', { name: 'OK' }).click({ timeout: 20_000 });
  await drawRoute();
  const added = page.getByRole('button', { name: 'Waypoint 2' });
  await drag([120, 230], [90, 200], 800);
  await added.waitFor();
  await press('Undo');
  await added.waitFor({ state: 'detached' });
  await drag([120, 230], [90, 200], 800);
  await added.waitFor();
  await press('Save');
  await page.getByText('Route saved').waitFor();
  expect(saved()).toEqual([['POST', 'Route 01', 3]]);
  await press('Close');
});

it('keeps a route that was drawn offline over a restart, and brings it to the cloud once', async () => {
  world.simulators.orders.add({ drop: 'request' });
  await world.page.waitForTimeout(3000);
  await drawRoute(false);
  await press('Simplify leg');
  await press('Save');
  await world.page.getByRole('heading', { name: 'Route 02' }).waitFor();
  await world.page.waitForTimeout(1500);

  await world.restart();
  await world.page.getByText('Plan', { exact: true }).waitFor();
  world.simulators.requests.splice(0);
  world.simulators.orders.clear();
  await expect.poll(saved, { timeout: 60_000 }).toEqual([['POST', 'Route 02', 2]]);
});
