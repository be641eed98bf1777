import { lowerSheet, signIn, standAt, type World } from './browser';

/** From the sign-in to the routes that lead through the skerries to a fjord found by its name, in English or French. */
export const compareRoutes = async (world: World) => {
  const { page } = world;
  await standAt(world, 59.262, 10.42);
  await signIn(world);
  await lowerSheet(page);
  await page.getByTestId('OrvaneMapSearchBar/SEARCH_BUTTON').click();
  await page.getByTestId('OrvaneSearch/SEARCH_INPUT').fill('Sandefjordsfjorden');
  await page.getByText('Sandefjordsfjorden').last().click();
  await page
    .getByRole('button', { name: /Create route|Créer une route/ })
    .first()
    .click();
  await page.getByRole('button', { name: /Compare routes|Comparer les routes/ }).click();
};
