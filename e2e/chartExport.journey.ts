import { afterAll, beforeAll, expect, it } from 'vitest';
import { openAccountPages, openFromHome, openWorld, passNotice, passOnboarding, type World } from './browser';

let world: World;
beforeAll(async () => {
  world = await openWorld();
  // The password of a unit's Wi-Fi is copied for the user.
  await world.context.grantPermissions(['geolocation', 'clipboard-read', 'clipboard-write']);
  await world.context.setGeolocation({ latitude: 59.7, longitude: 10.6 });
});
afterAll(() => world?.close());

const COCKPIT = {
  local_id: 'cockpit',
  device_name: 'Cockpit',
  device_type_id: 'chartplotter-generic',
  connection_type: 'wifi',
  serial_number: '24001806',
  properties: { type: 'mfd', model: 'QZR', ssid: 'Cockpit-23', passphrase: 'wrong' },
};

/** From another phone of the user's. */
const register = async (device: object) => {
  const { origin, requests } = world.simulators;
  const token = requests.map(({ headers }) => headers['x-api-token']).find(Boolean) ?? '';
  await fetch(`${origin}/items/api/v1/connected_devices`, {
    method: 'POST',
    headers: { 'x-api-token': token, 'content-type': 'application/json' },
    body: JSON.stringify(device),
  });
};

/** The default edition shows devices to the maker's own people alone. */
const joinAsCrew = async () => {
  const pages = await openAccountPages(world, 'ida@crew.tovric.example');
  await pages.getByLabel('New password').fill('fair-winds');
  await pages.getByLabel('First name').fill('Ida');
  await pages.getByRole('button', { name: 'Create account' }).click();
  await passOnboarding(world);
  await passNotice(world);
};

const button = (name: string) => world.page.getByRole('button', { name, exact: true }).last();
const shown = (text: string | RegExp) => world.page.getByText(text).last();

it('copies charts to a chartplotter that is reached over its own Wi-Fi, once the password is right', async () => {
  await joinAsCrew();
  const { boatNetwork, charts } = world.simulators;
  await register(COCKPIT);
  const page = await world.restart();
  charts.speed = 200;
  await openFromHome(page, 'Offline maps');
  await page.getByTestId('OfflineMapsList/ADD_ICON').click();
  const download = page.getByTestId('OrvaneOfflineMapsDownloadSelect/DOWNLOAD_BUTTON');
  await expect.poll(() => download.isEnabled(), { timeout: 30_000 }).toBe(true);
  await download.click();
  await shown(/^Downloaded \d/).waitFor({ timeout: 60_000 });
  await button('Export areas').click();
  await shown('No chartplotters connected').waitFor();
  await button('Cancel').click();
  await button('Back').click();

  boatNetwork.change('cockpit', { hasHotspot: true });
  await shown('Cockpit').click();
  await button('Connect').click();
  const panel = page.frameLocator('iframe[title="Wi-Fi"]');
  await panel.getByRole('button', { name: 'Done' }).click({ timeout: 30_000 });
  await button('Change network details').click({ timeout: 30_000 });
  await page.getByLabel('Password').fill('half-hitch');
  await button('Save').click();
  await panel.getByLabel('Network').selectOption('Cockpit-23', { timeout: 30_000 });
  await panel.getByLabel('Passphrase').fill(await page.evaluate(() => navigator.clipboard.readText()));
  await panel.getByRole('button', { name: 'Connect' }).click();
  await shown('Device connected').waitFor({ timeout: 30_000 });

  await button('Close').click();
  await openFromHome(page, 'Offline maps');
  await button('Export areas').click();
  await button('OK').click();
  await shown(/^Exported \d/).waitFor({ timeout: 30_000 });
}, 240_000);
