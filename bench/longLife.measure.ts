import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { openFromHome, openWorld, SKIPPER, signIn, type World } from '../e2e/browser';
import { clientOf } from '../simulators/testing/client';
import { longestScriptOf, median, paceOf, tell, workOf } from './measuring';

// A browser's thread draws and hears: while one piece of work goes on, no hand is felt.

const POINTS = 3000;
/** Half of them lie in the bin. */
const PLACES = 10_000;
const id = (index: number) => index.toString(16).padStart(24, '0');

const longRoute = () => {
  const position = (index: number) => [10.6 + index / 100_000, 59.6 + (index % 7) / 10_000];
  const route_places = Array.from({ length: POINTS }, (_, index) => ({
    _id: id(index),
    pointType: 'UserGenerated',
    geometry: { type: 'Point', coordinates: position(index) },
  }));
  return {
    client_id: 'LOCAL-long',
    name: 'Long way',
    geometry: { type: 'LineString', coordinates: route_places.map(({ geometry }) => geometry.coordinates) },
    route_places,
    legs: route_places.slice(1).map((to, index) => ({
      _id: id(POINTS + index),
      pointStartId: id(index),
      pointEndId: to._id,
      status: 'normal',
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
  await signIn(world);
}, 120_000);
afterAll(() => world?.close());

/** From the home sheet, as after a start. */
const begin = async () => {
  const page = await world.restart();
  await page.getByTestId('HomeSheet/CREATE_PLACE_BUTTON').waitFor();
  await page.waitForTimeout(3000);
  return page;
};

/** The longest piece of our work until a text is there, in multiples of a piece that every machine knows. */
const longestPiece = async (page: Page, act: () => Promise<unknown>, last: string) => {
  const longest = await longestScriptOf(page, async () => {
    await act();
    await page.waitForFunction((text) => document.body.textContent.includes(text), last, { polling: 1000 });
    await page.waitForTimeout(1000);
  });
  return longest / (await paceOf(page));
};

it('leaves the processor alone while nobody touches a long list', async () => {
  const page = await begin();
  await openFromHome(page, 'Places');
  await page.getByText(/^Cove/).first().waitFor();
  await page.waitForTimeout(5000);
  const share = (await workOf(page, () => page.waitForTimeout(5000))) / 5000;
  tell('an open list of 5,000 places: share of a core', `${(100 * share).toFixed(1)} %`);
  expect(share).toBeLessThan(0.02);
});

/** What else goes on in a page, as the collection of its garbage, may fall into one of them. */
const medianOfThree = async (round: () => Promise<number>) =>
  median([await round(), await round(), await round()]);

it('opens the bin of places', async () => {
  const longest = await medianOfThree(async () => {
    const page = await begin();
    await openFromHome(page, 'Places');
    await page.getByText(/^Cove/).first().waitFor();
    await page.getByRole('button', { name: 'More', exact: true }).click();
    await page.waitForTimeout(1000);
    const open = () => page.getByText('My bin', { exact: true }).first().click();
    return longestPiece(page, open, 'Cove 1');
  });
  tell('the bin of 5,000 places: longest piece / a plain one', longest.toFixed(1));
  expect(longest).toBeLessThan(10);
});

it('opens the card of a route with 3,000 points', async () => {
  const longest = await medianOfThree(async () => {
    const page = await begin();
    await openFromHome(page, 'Routes');
    await page.getByText('Long way').waitFor();
    await page.waitForTimeout(2000);
    const open = () => page.getByText('Long way').first().click();
    return longestPiece(page, open, 'Destination');
  });
  tell('the card of a route with 3,000 points: longest piece / a plain one', longest.toFixed(1));
  expect(longest).toBeLessThan(8.5);
}, 240_000);

it('edits a route with 3,000 points', async () => {
  const press = (name: string) => () => world.page.getByRole('button', { name, exact: true }).first().click();
  const opening = await medianOfThree(async () => {
    const page = await begin();
    await openFromHome(page, 'Routes');
    await page.getByText('Long way').first().click();
    await page.getByText('Waypoint 3').first().waitFor();
    await page.waitForTimeout(2000);
    return longestPiece(page, press('Edit'), 'Undo');
  });
  tell('the editor of a route with 3,000 points: longest piece / a plain one', opening.toFixed(1));
  await press('Waypoint 3')();
  await world.page.waitForTimeout(1000);
  // The leg in the place of two.
  const deletion = await longestPiece(world.page, press('Delete'), '22 M');
  tell('one of its points deleted: longest piece / a plain one', deletion.toFixed(1));
  // A third of it takes away the card's rows.
  expect(opening).toBeLessThan(26);
  expect(deletion).toBeLessThan(8);
});
