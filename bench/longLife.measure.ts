/*
 * Measures a browser page whose account holds much: a route with 3,000 points and 10,000 places.
 * The data is posted to the simulated cloud once, and the tests share that world. Each starts from
 * a restarted page at the home sheet, then either weighs the thread's work at rest or counts
 * function calls from an action until the page is quiet.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { openFromHome, openWorld, SKIPPER, signIn, type World } from '../e2e/browser';
import { clientOf } from '../simulators/testing/client';
import { countCalls, countToRest, tell, workOf } from './measuring';

// A browser's thread draws and hears: while one piece of work goes on, no hand is felt.

const POINTS = 3000;
/** Half of them lie in the bin. */
const PLACES = 10_000;
const id = (index: number) => index.toString(16).padStart(24, '0');

const longRoute = () => {
  // Latitude climbs by 0.0001 degree for six steps and then falls back, so the points don't lie on
  // one line: index 6 is at 59.6006, index 7 at 59.6 again.
  const position = (index: number) => [10.6 + index / 100_000, 59.6 + (index % 7) / 10_000];
  const route_places = Array.from({ length: POINTS }, (_, index) => ({
    _id: id(index),
    pointType: 'UserGenerated',
    geometry: { type: 'Point', coordinates: position(index) },
  }));
  // The legs are made from the points without the first, so index 0 there is the second point: leg
  // 0 runs from point 0 to point 1, and 3,000 points give 2,999 legs. Their ids start at 3,000,
  // past those of the points.
  return {
    client_id: 'LOCAL-long',
    name: 'Long way',
    geometry: { type: 'LineString', coordinates: route_places.map(({ geometry }) => geometry.coordinates) },
    route_places,
    legs: route_places.slice(1).map((to, index) => ({
      _id: id(POINTS + index),
      pointStartId: id(index),
      pointEndId: to._id,
    })),
  };
};

let world: World;
beforeAll(async () => {
  world = await openWorld();
  const call = clientOf(world.simulators);
  const { body } = await call('POST', 'v1/tokens', { body: { source: 'local', ...SKIPPER } });
  await call('POST', 'v4/routes', { token: body.token, body: longRoute() });
  const places = Array.from({ length: PLACES }, (_, index) => ({
    client_id: `LOCAL-${index}`,
    title: `Cove ${index}`,
    flags: 2,
    deleted: index % 2 > 0,
    geometry: { type: 'Point', coordinates: [10.6, 59.6 + index / 100_000] },
  }));
  await call('POST', 'v3/places', { token: body.token, body: places });
  // Signing in comes last, so that the data is in the cloud before the application asks for it.
  await signIn(world);
}, 120_000);
// Without the question mark, a world that failed to open would cause a second error here.
afterAll(() => world?.close());

/** From the home sheet, as after a start. */
const begin = async () => {
  const page = await world.restart();
  await page.getByTestId('HomeSheet/CREATE_PLACE_BUTTON').waitFor();
  await page.waitForTimeout(3000);
  return page;
};

/** Until a text is there and the page is at rest. */
const callsUntil = async (page: Page, text: string, act: () => Promise<unknown>) => {
  // Counting starts here, so what the page did before the action isn't in the result.
  const count = await countCalls(page);
  await act();
  await page.getByText(text, { exact: true }).first().waitFor();
  return countToRest(page, count);
};

it('leaves the processor alone while nobody touches a long list', async () => {
  const page = await begin();
  await openFromHome(page, 'Places');
  await page.getByText(/^Cove/).first().waitFor();
  await page.waitForTimeout(5000);
  // Both are milliseconds: 50 of work within 5,000 make 0.01, told as 1.0 %.
  const share = (await workOf(page, () => page.waitForTimeout(5000))) / 5000;
  tell('an open list of 5,000 places: share of a core', `${(100 * share).toFixed(1)} %`);
  expect(share).toBeLessThan(0.02);
});

it('opens the bin of places', async () => {
  const page = await begin();
  await openFromHome(page, 'Places');
  await page.getByText(/^Cove/).first().waitFor();
  await page.getByRole('button', { name: 'More', exact: true }).click();
  await page.waitForTimeout(1000);
  // Place 1 has an odd index and was stored as deleted, so its title is the sign that the bin is
  // there. The match is exact because Cove 11 and others begin alike.
  const calls = await callsUntil(page, 'Cove 1', () =>
    page.getByText('My bin', { exact: true }).first().click(),
  );
  tell('the bin of 5,000 places: calls of functions, in thousands', calls.toFixed(0));
  expect(calls).toBeLessThan(1150);
});

it('opens a route with 3,000 points, edits it, and deletes one of them', async () => {
  const page = await begin();
  // Gives a function instead of pressing at once, so that callsUntil can start its count first.
  const press = (name: string) => () => page.getByRole('button', { name, exact: true }).first().click();
  await openFromHome(page, 'Routes');
  await page.getByText('Long way').waitFor();
  await page.waitForTimeout(2000);
  const card = await callsUntil(page, 'Waypoint 3', () => page.getByText('Long way').first().click());
  const editor = await callsUntil(page, 'Undo', press('Edit'));
  // Neighbours here are 0.0001 degree of latitude apart, about 11 m. When this point goes, the leg
  // that joins its two neighbours spans 0.0002 degree, about 22 m, which is the text that the
  // deletion waits for.
  await press('Waypoint 3')();
  await page.waitForTimeout(1000);
  // The leg in the place of two.
  const deletion = await callsUntil(page, '22 M', press('Delete'));
  tell('the card of a route with 3,000 points: calls, in thousands', card.toFixed(0));
  tell('its editor', editor.toFixed(0));
  tell('one of the points deleted', deletion.toFixed(0));
  expect(card).toBeLessThan(950);
  expect(editor).toBeLessThan(1300);
  expect(deletion).toBeLessThan(1250);
});
