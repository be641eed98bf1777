import { afterAll, beforeAll, expect, it } from 'vitest';
import { openFromHome, openWorld, signIn, standAt, type World } from './browser';

let world: World;
beforeAll(async () => {
  world = await openWorld();
  await standAt(world, 59.65, 10.6);
});
afterAll(() => world?.close());

const COUNT = 2000;
/** From the boat to the north, the farther the higher the number. */
const places = Array.from({ length: COUNT }, (_, index) => ({
  client_id: `client-${index}`,
  title: `Cove ${index}`,
  category_id: 'Anchoring',
  flags: 2,
  geometry: { type: 'Point', coordinates: [10.6, 59.65 + index * 0.001] },
}));

/** What another device of the user's asks the cloud. */
const ask = async (method: 'GET' | 'POST', path: string, body?: unknown) => {
  const { origin, requests } = world.simulators;
  const token = requests.map(({ headers }) => headers['x-api-token']).find(Boolean) ?? '';
  const answer = await fetch(`${origin}/items/api/${path}`, {
    method,
    headers: { 'x-api-token': token, 'content-type': 'application/json' },
    body: body ? JSON.stringify(body) : undefined,
  });
  return answer.json();
};

const button = (name: string) => world.page.getByRole('button', { name, exact: true });
const row = (name: string) => world.page.getByText(name, { exact: true }).first();
/** From the list's menu. A press where something has just come up counts as an unsteady hand's. */
const choose = async (name: string) => {
  await button('More').click();
  await world.page.waitForTimeout(500);
  await row(name).click();
  await world.page.waitForTimeout(500);
};

it('shows thousands of places to their end, and takes some through the bin', async () => {
  await signIn(world);
  const { page } = world;
  await ask('POST', 'v3/places', places);
  await openFromHome(page, 'Places');
  await row('Cove 0').waitFor();

  const list = page.getByTestId('DataManagementList');
  await list.evaluate((element) => {
    element.scrollTop = element.scrollHeight;
  });
  await row(`Cove ${COUNT - 1}`).waitFor();
  expect(await page.getByText(/^Cove \d+$/).count()).toBeLessThan(200);

  await choose('Delete');
  await row('Cove 1').click();
  await row('Cove 2').click();
  await button('Delete').click();
  await page.getByText('2 Places moved to bin').waitFor();
  await row('Cove 1').waitFor({ state: 'detached' });

  await choose('My bin');
  await choose('Restore');
  await row('Cove 1').click();
  await button('Restore').click();
  await page.getByText('Place restored').waitFor();
  await choose('Delete from bin');
  await row('Cove 2').click();
  await button('Delete').click();
  await page.getByText('Place deleted').waitFor();
  await button('Back').click();

  await choose('Hide in map');
  await row('Cove 3').click();
  await button('Save').click();
  await page.getByText('Place hidden').waitFor();

  const kept: { title: string; deleted?: boolean; flags: number }[] = await ask(
    'GET',
    'v2/places?limit=10000',
  );
  const found = ['Cove 1', 'Cove 2', 'Cove 3'].map((title) => kept.find((place) => place.title === title));
  expect(found.map((place) => place && [place.deleted === true, place.flags])).toEqual([
    [false, 2],
    undefined,
    [false, 0],
  ]);
});
