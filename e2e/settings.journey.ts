import { afterAll, beforeAll, expect, it } from 'vitest';
import { openFromHome, openWorld, signIn, type World } from './browser';
import { stored } from './stored';

let world: World;
beforeAll(async () => {
  world = await openWorld();
});
afterAll(() => world?.close());

const settingsSent = () =>
  world.simulators.requests
    .filter(({ method, path }) => method === 'PUT' && path.endsWith('/user'))
    .map(({ body }) => JSON.stringify(body));

it('takes a setting that was changed offline over a restart to the cloud', async () => {
  await signIn(world);
  await openFromHome(world.page, 'Settings');
  await world.page.getByTestId('OrvaneSettings/BOAT_SPEED_UNITS_COMPONENT').waitFor();

  // A browser may end the connection to its database at any moment.
  await world.page.evaluate(() => {
    const { transaction } = IDBDatabase.prototype;
    IDBDatabase.prototype.transaction = function begin(...given) {
      IDBDatabase.prototype.transaction = transaction;
      this.close();
      return transaction.apply(this, given);
    };
  });

  // The internet goes, though the device stays on its network.
  world.simulators.orders.add({ path: '/reachability', status: 503 });
  world.simulators.orders.add({ path: '/items', drop: 'request' });
  await world.page.getByTestId('OrvaneSettings/BOAT_SPEED_UNITS_COMPONENT_km/h').click();
  await expect.poll(() => stored(world, 'offline')).toContain('kmh');

  const page = await world.restart();
  world.simulators.orders.clear();
  world.simulators.requests.splice(0);
  await openFromHome(page, 'Settings');
  const chosen = page
    .getByTestId('OrvaneSettings/BOAT_SPEED_UNITS_COMPONENT')
    .locator('[aria-pressed=true], [aria-checked=true], [aria-selected=true]');
  await expect.poll(() => chosen.innerText()).toBe('KM/H');
  await expect
    .poll(settingsSent, { timeout: 20_000 })
    .toContainEqual(expect.stringContaining('"speedUnit":"kmh"'));
});
