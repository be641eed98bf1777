import { afterAll, beforeAll, expect, it } from 'vitest';
import { openWorld, signIn, type World } from './browser';

let world: World;
beforeAll(async () => {
  world = await openWorld();
  await signIn(world);
});
afterAll(() => world.close());

const press = (name: string | RegExp) => world.page.getByRole('button', { name }).last().click();
const sees = (text: string) => world.page.getByText(text, { exact: true }).last().waitFor();

it('adds a chartplotter by the code on its screen, connects to it and lets go of it', async () => {
  const { page, simulators } = world;
  const code = simulators.boatNetwork.units.find(({ id }) => id === 'cockpit')?.code ?? '';

  await page.goto(`${simulators.origin}/#!/my_devices_screen`);
  await page.reload();
  await press('Add device');
  await press('I see a QR code');
  await page.getByRole('textbox').fill('https://example.com');
  await press('OK');
  await sees('Something went wrong. Please try again.');
  await press('Close');
  await page.getByRole('textbox').fill(code);
  await press('OK');

  await sees('Device paired');
  await press('Connect');
  await sees('Device connected');

  await page.getByText('Remove device', { exact: true }).click();
  await press('Yes');
  await expect.poll(() => page.getByText('Cockpit', { exact: true }).count()).toBe(0);
});
