import { afterAll, beforeAll, expect, it } from 'vitest';
import { openAccountPages, openWorld, type World } from './browser';

let world: World;
beforeAll(async () => {
  world = await openWorld();
});
afterAll(() => world?.close());

const map = () => world.page.getByText('Settings', { exact: true });

it('lets somebody turn back from the sign-in', async () => {
  const pages = await openAccountPages(world, 'newcomer@example.com');
  await pages.getByRole('button', { name: 'Cancel' }).click();
  await expect.poll(() => pages.isClosed()).toBe(true);
  await world.page.getByRole('button', { name: 'Next', disabled: false }).waitFor();
  expect(await world.page.getByRole('dialog').count()).toBe(0);
});

it('signs a newcomer up, who is still signed in after a restart without the internet', async () => {
  const pages = await openAccountPages(world, 'newcomer@example.com');
  await pages.getByLabel('New password').fill('fair-winds');
  await pages.getByLabel('First name').fill('Ida');
  await pages.getByRole('button', { name: 'Create account' }).click();
  await map().waitFor();
  expect(pages.isClosed()).toBe(true);

  world.simulators.orders.add({ drop: 'request' });
  await world.restart();
  await map().waitFor();
});
