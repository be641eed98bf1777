/*
 * Rates and reviews a harbor, then restarts while the partner's service fails and looks for the
 * review again. Between the two it waits for the review to be stored, because what is seen after
 * the restart depends on it.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';
import { lowerSheet, openWorld, signIn, standAt, type World } from './browser';
import { stored } from './stored';

let world: World;
beforeAll(async () => {
  world = await openWorld();
  await standAt(world, 59.49, 10.35);
});
afterAll(() => world?.close());

/** A review's words are drawn one by one. */
const findReview = () => world.page.getByText('night', { exact: true }).waitFor();
/**
 * Ends on the first hit and doesn't wait for its details, so callers wait for what they need.
 */
const findHarbor = async () => {
  const { page } = world;
  await lowerSheet(page);
  await page.getByTestId('OrvaneMapSearchBar/SEARCH_BUTTON').click();
  await page.getByTestId('OrvaneSearch/SEARCH_INPUT').fill('drobak');
  await page.getByRole('link').first().click();
};

it('keeps what the user says of a harbor, and tells it also while the partner is down', async () => {
  await signIn(world);
  await findHarbor();
  await world.page.getByText('Max. draft').waitFor();
  await world.page.getByRole('button', { name: '4/5', exact: true }).click();
  await world.page.getByRole('textbox', { name: 'Your review' }).fill('Quiet at night');
  await world.page.getByRole('button', { name: 'Save' }).click();
  await findReview();
  await expect.poll(() => stored(world, 'publicPlaces')).toContain('Quiet at night');

  world.simulators.orders.add({ path: '/cruising-guide', status: 500 });
  await world.restart();
  await findHarbor();
  await findReview();
  // The count doesn't wait, so it is taken once the review is there. Zero shows that the partner's
  // details are missing and the review stands without them.
  expect(await world.page.getByText('Max. draft').count()).toBe(0);
});
