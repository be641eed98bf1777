import { afterAll, beforeAll, expect, it } from 'vitest';
import { lookAround, lowerSheet, openWorld, signIn, standAt, type World } from './browser';

let world: World;
beforeAll(async () => {
  world = await openWorld();
  await standAt(world, 59.49, 10.35);
});
afterAll(() => world?.close());

it('finds marinas, shows one of them, and comes back to the others', async () => {
  await signIn(world);
  const { page } = world;
  await lowerSheet(page);
  await page.getByTestId('OrvaneMapSearchBar/SEARCH_BUTTON').click();
  let failures = 6;
  await page.route(/\/tiles\/12\//, (route) => (failures-- > 0 ? route.abort() : route.continue()));
  await page.getByText('Marinas', { exact: true }).click();
  const marinas = page.getByTestId('OrvaneBottonshetNearbyPlace/NEARBY_PLACE');
  const marina = marinas.first();
  await marina.waitFor();
  // A picture of the chart that lacks a part holds up no other.
  await expect
    .poll(() => marinas.locator('img[src^="data:"]').count(), { timeout: 25_000 })
    .toBeGreaterThan(2);
  await page.unrouteAll({ behavior: 'ignoreErrors' });
  // The sheet comes up from below.
  await page.waitForTimeout(1500);
  await marina.click();
  await page.getByRole('button', { name: 'Bookmark' }).waitFor();
  await page.getByRole('button', { name: 'Back' }).click();
  await marina.waitFor();
});

it('takes a harbor from a newcomer, from the end of the list to the thanks', async () => {
  const { page } = world;
  // Each step has its button where the one before had it.
  const press = async (id: string) => {
    await page.getByTestId(id).waitFor();
    await lookAround(page);
    await page.getByTestId(id).click();
  };
  await lookAround(page);
  await page.getByRole('button', { name: 'Add a public place' }).click();
  await page.getByTestId('PublicPlaceContributeName/PLACESNAME').fill('Olavs havn');
  await press('PublicPlaceContributeName/NEXT_BUTTON');
  await press('OrvanePlacesEditLocation/SAVE_BUTTON');
  const category = page.getByRole('button', { name: /^Select category/ });
  const next = page.getByRole('button', { name: 'Next' });
  await next.or(category).last().waitFor();
  if (!(await category.isVisible())) {
    // There are neighbors to look at.
    await lookAround(page);
    await next.last().click();
  }
  await category.click();
  await page.getByText('Beach', { exact: true }).click();
  await press('PublicPlaceContributeCategory/NEXT_BUTTON');
  await press('PublicPlaceIntroduction/NEXT_SKIP_BUTTON');
  await press('PublicPlaceReviewContribution/SUBMIT_BUTTON');
  await page.getByText('Thank you!').waitFor();
  await press('OrvanePublicPlacesContributeSuccess/SUCCESS_CHECK_BUTTON');
  await page.getByTestId('NavigationBar/MENU_BUTTON').waitFor();
  const sent = world.simulators.requests.filter(
    ({ method, path }) => method === 'POST' && path.endsWith('/public/places'),
  );
  expect(sent).toMatchObject([{ body: { name: 'Olavs havn', category: 'Beach' } }]);
});
