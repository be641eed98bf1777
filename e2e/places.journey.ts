/*
 * Follows one place through its life: marked on the chart while offline, sent to the cloud after a
 * restart, found by search and exported. The tests share one world and run in order, each building
 * on what the one before left. The simulators' orders break single services, and their recorded
 * requests show what was really sent.
 */
import { readFile } from 'node:fs/promises';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { lowerSheet, openWorld, signIn, standAt, type World } from './browser';
import { stored } from './stored';

let world: World;
beforeAll(async () => {
  world = await openWorld();
  await standAt(world, 59.8, 10.55);
});
afterAll(() => world?.close());

const SAVE = 'OrvanePlacesEdit/PLACE_SAVE_BUTTON';
const NAME = 'OrvanePlacesEdit/PLACE_NAME_INPUT';

/**
 * Requests that change places; reading them doesn't count.
 */
const saves = () =>
  world.simulators.requests.filter(
    ({ method, path }) => method !== 'GET' && path.startsWith('/items/api/v2/places'),
  );

/** Presses and holds the chart until the spot that was pressed can be made a place. */
const holdChart = async () => {
  // The press has to last for the chart to take it as a hold. The short wait at the end lets a
  // vain try fail quickly, so that the caller can repeat it.
  const { page } = world;
  await page.mouse.move(240, 250);
  await page.mouse.down();
  await page.waitForTimeout(800);
  await page.mouse.up();
  await page.getByRole('button', { name: 'Add place' }).waitFor({ timeout: 2000 });
};

it('takes a place that was marked offline to the cloud once, over a restart', async () => {
  await signIn(world);
  // Right after the sign-in the chart may not take a press yet. A failed hold becomes false, and
  // the poll tries again.
  await expect
    .poll(
      () =>
        holdChart().then(
          () => true,
          () => false,
        ),
      { timeout: 30_000 },
    )
    .toBe(true);

  // Two orders together make the application offline: the check for internet fails, and requests
  // for items get no answer.
  world.simulators.orders.add({ path: '/reachability', status: 503 });
  world.simulators.orders.add({ path: '/items', drop: 'request' });
  await world.page.getByRole('button', { name: 'Add place' }).click();
  await world.page.getByTestId(NAME).fill('Cove');
  await world.page.getByTestId(SAVE).click();
  await world.page.getByTestId(SAVE).waitFor({ state: 'detached' });
  // The restart must not come before the place is on the disk, or it would be lost.
  await expect.poll(() => stored(world, 'offline')).toContain('Cove');

  const page = await world.restart();
  await page.getByText('Settings', { exact: true }).waitFor();
  // Forgets the requests made while offline, so the count below begins when the cloud can be
  // reached again.
  world.simulators.requests.splice(0);
  world.simulators.orders.clear();
  await expect.poll(saves, { timeout: 30_000 }).toHaveLength(1);
  const [{ method, body } = {}] = saves();
  expect(method).toBe('POST');
  expect(JSON.stringify(body)).toContain('Cove');
});

const openSearch = async () => {
  await lowerSheet(world.page);
  await world.page.getByTestId('OrvaneMapSearchBar/SEARCH_BUTTON').click();
  return world.page.getByTestId('OrvaneSearch/SEARCH_INPUT');
};
const showCove = async () => {
  await world.page.getByRole('link').getByText('Cove', { exact: true }).click();
  await world.page.getByRole('button', { name: 'Edit', exact: true }).waitFor();
};

it('finds the place by its name without internet, and again in the history after a restart', async () => {
  world.simulators.orders.add({ path: '/geocoder', drop: 'request' });
  await (await openSearch()).fill('cov');
  await showCove();
  await world.page.getByRole('button', { name: 'Close' }).click();
  // The history is written some time after the visit; a restart before that would find it empty.
  await expect.poll(() => stored(world, 'search')).toContain('Cove');

  await world.restart();
  // Nothing is typed this time, so the link to Cove comes from the history.
  await openSearch();
  await showCove();
});

// Needs the place left open by the test before.
it('exports the place, which is on screen, to a file', async () => {
  const { page } = world;
  await page.getByRole('button', { name: 'More' }).click();
  // Begins to listen before the click, since a quick download would otherwise be missed.
  const download = page.waitForEvent('download');
  await page.getByText('Export', { exact: true }).click();
  const file = await download;
  expect(file.suggestedFilename()).toMatch(/^Orvane_GPX_waypoints-[\d-]+\.gpx$/);
  // The s flag lets the dots run over line breaks, so the pattern spans the whole file.
  expect(await readFile(await file.path(), 'utf8')).toMatch(/^<\?xml.*<name>Cove<\/name>.*<\/gpx>$/s);
});
