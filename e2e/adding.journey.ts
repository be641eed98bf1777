import { afterAll, beforeAll, expect, it } from 'vitest';
import { lookAround, openAccountPages, openWorld, passOnboarding, SKIPPER, type World } from './browser';

let world: World;
beforeAll(async () => {
  world = await openWorld();
});
afterAll(() => world?.close());

const press = (name: string) => world.page.getByRole('button', { name }).click();

it('registers the chartplotter whose code a newcomer has scanned, once they have signed in', async () => {
  const { page, simulators } = world;
  const { pathname, search } = new URL(
    simulators.boatNetwork.units.find(({ id }) => id === 'helm')?.code ?? '',
  );
  await page.goto(`${simulators.origin}${pathname}${search}`);
  await press('Create account');
  const pages = await openAccountPages(world, SKIPPER.email);
  await pages.getByLabel('Password').fill(SKIPPER.password);
  await pages.getByRole('button', { name: 'Sign in' }).click();
  await passOnboarding(world);
  // It is on the boat's Wi-Fi, as the phone is, and isn't alone there.
  await page.getByText('Førerhus').waitFor({ timeout: 30_000 });
  await lookAround(page);
  await press('Skip these devices');
  await page.getByRole('heading', { name: 'Helm' }).waitFor();
  const registered = () =>
    simulators.requests.filter(
      ({ method, path }) => method === 'POST' && path.endsWith('/connected_devices'),
    );
  await expect
    .poll(() => registered().map(({ body }) => body))
    .toMatchObject([{ device_name: 'Helm', serial_number: '21004711' }]);
});
