import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { clientOf } from '../simulators/testing/client';
import {
  lowerSheet,
  openAccountPages,
  openWorld,
  passNotice,
  passOnboarding,
  SKIPPER,
  signIn,
  type World,
} from './browser';

let world: World;
/** The same simulators on another device. */
let friend: World;
beforeAll(async () => {
  world = await openWorld();
  const context = await world.context.browser()?.newContext({ locale: 'en-GB' });
  if (!context) throw new Error('The browser is gone');
  friend = { ...world, context, page: await context.newPage() };
});
afterAll(() => world?.close());

const GPX = `<?xml version="1.0"?>
<gpx xmlns="http://www.topografix.com/GPX/1/1" xmlns:px="http://plotter.example/px" version="1.1" creator="Plotter">
  <wpt lat="59.81" lon="10.56"><ele>2</ele><name>Wolf rock</name><sym>Danger</sym></wpt>
  <rte><name>Out</name><rtept lat="59.80" lon="10.55"/><rtept lat="59.81" lon="10.57"/></rte>
</gpx>`;

const dropFile = (page: Page) =>
  page.evaluate((text) => {
    const dataTransfer = new DataTransfer();
    dataTransfer.items.add(new File([text], 'trip.gpx'));
    window.dispatchEvent(new DragEvent('drop', { dataTransfer, cancelable: true }));
  }, GPX);

/** The skipper has sailed along the fjord. */
const keepTrack = async () => {
  const call = clientOf(world.simulators);
  const { token } = (await call('POST', 'v1/tokens', { body: { source: 'local', ...SKIPPER } })).body;
  const coordinates = [
    [10.31, 59.5],
    [10.35, 59.5],
  ];
  const geometry = { type: 'LineString', coordinates };
  await call('POST', 'v1/tracks', { token, body: { client_id: 'own', flags: 2, name: 'Fjord', geometry } });
};

it('imports a file of another program, and shares a place of it with somebody else', async () => {
  const { page, context, simulators } = world;
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await keepTrack();
  await signIn(world);
  await dropFile(page);
  await page.getByText('in progress').waitFor();
  // What is read too fast counts as unread.
  await page.waitForTimeout(600);
  await page.locator('dialog').getByRole('button', { name: 'Close' }).click();
  await page.getByText('Places (1)').waitFor();
  await page.waitForTimeout(600);
  await page.locator('dialog').getByRole('button', { name: 'Import' }).click();
  await page.getByText('Import complete').waitFor();
  await page.waitForTimeout(600);
  await page.locator('dialog').getByRole('button', { name: 'Close' }).click();

  await lowerSheet(page);
  await page.getByTestId('OrvaneMapSearchBar/SEARCH_BUTTON').click();
  await page.getByTestId('OrvaneSearch/SEARCH_INPUT').fill('wolf');
  await page.getByRole('link').getByText('Wolf rock').click();
  await page.getByRole('button', { name: 'More' }).click();
  await page.getByText('Share', { exact: true }).click();
  await page.getByText('Copied').waitFor();
  const link = new URL(await page.evaluate(() => navigator.clipboard.readText()));

  await friend.page.goto(simulators.origin);
  const pages = await openAccountPages(friend, 'friend@example.com');
  await pages.getByLabel('New password').fill('fair-winds');
  await pages.getByLabel('First name').fill('Ida');
  await pages.getByRole('button', { name: 'Create account' }).click();
  await passOnboarding(friend);
  await passNotice(friend);
  // The application's own links lead to a host that isn't played here.
  await friend.page.goto(`${simulators.origin}/#!redirect-place.html${link.search}`);
  await friend.page.reload();
  await friend.page.getByRole('button', { name: 'Save' }).click();
  await friend.page.getByText('Place saved').waitFor();
  await friend.page.getByText('Wolf rock').first().waitFor();
  const accepted = simulators.requests.filter(
    ({ method, path }) => method === 'PUT' && /invitations/.test(path),
  );
  expect(accepted).toHaveLength(1);
});

it("says over a track's open dialog that its link was copied, and leaves the buttons there free", async () => {
  const page = await world.restart();
  await page.getByText('Tracks', { exact: true }).first().click();
  await page.getByText('Fjord').first().click();
  await page.getByText('Share', { exact: true }).first().click();
  const dialog = page.getByRole('dialog', { name: "Great, let's share:" });
  await dialog.getByRole('button', { name: 'More' }).click();
  await page.locator(':popover-open').getByText('Copied').waitFor();
  // The message lies across it.
  await dialog.getByRole('button', { name: 'WhatsApp' }).click({ trial: true });
});
