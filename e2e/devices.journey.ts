import { afterAll, beforeAll, expect, it } from 'vitest';
import { lookAround, openWorld, signIn, type World } from './browser';
import { stored } from './stored';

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
  await press('Sync');
  await sees('Last sailing data sync Just now');

  await page.getByText('Device info', { exact: true }).click();
  await press('More');
  await page.getByText('Remove device', { exact: true }).click();
  await press('Delete');
  await expect.poll(() => page.getByText('Cockpit', { exact: true }).count()).toBe(0);
});

it('lets the watch control the displays, and knows which when it is started again', async () => {
  const { page, simulators } = world;
  await page.goto(`${simulators.origin}/#!/my_devices_screen`);
  await page.reload();
  for (const way of ['Add device', 'Sardel watch', 'Continue']) {
    await press(way);
    await lookAround(page);
  }
  await sees('Step 3 of 3');
  const shown = () => simulators.boatNetwork.units.find(({ id }) => id === 'watch')?.details?.displays;
  expect(shown()).toBe('Displays');
  await press('Close');
  await expect.poll(() => stored(world, 'appleWatch')).toContain('Displays');

  await page.goto(`${simulators.origin}/#!/apple_watch_device_info_screen`);
  await page.reload();
  await sees('Paired with the Sardel devices on Skjærgård');
  await sees('Displays');
  await press('Remove device');
  await expect.poll(shown).toBe('');
});

it('pairs a trolling motor that is near, loses it, connects it again and goes to calibrate it', async () => {
  const { page, context, simulators } = world;
  await context.grantPermissions(['geolocation']);
  await page.goto(`${simulators.origin}/#!/my_devices_screen`);
  await page.reload();
  for (const way of ['Add device', 'Trolling motor', 'Dravel', "I don't see a QR code", 'Powered up']) {
    await press(way);
    await lookAround(page);
  }
  await press('Lights are flashing');
  await sees('Connected');
  await press('Cancel');
  simulators.boatNetwork.change('motor', { isAway: true });
  await sees('Not connected');
  simulators.boatNetwork.change('motor', { isAway: false });
  await press('Connect');
  await press('Continue');
  await sees('Bow offset calibration');
});
