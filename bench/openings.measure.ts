/*
 * Counts the function calls that the first opening of a part of the application costs, up to the
 * moment when its sign is on the page. One signed-in world serves all cases, and each restarts the
 * page before it counts.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { lowerSheet, openWorld, signIn, type World } from '../e2e/browser';
import { countCalls, countToRest, tell } from './measuring';

let world: World;
beforeAll(async () => {
  world = await openWorld();
  await signIn(world);
}, 120_000);
afterAll(() => world?.close());

const openPlan = (page: Page) => page.getByText('Plan', { exact: true }).click();

it.each<
  [name: string, button: string, sign: string, limit: number, prepare?: (page: Page) => Promise<unknown>]
>([
  ['the list of places', 'HomeSheet/CREATE_PLACE_BUTTON', 'DataManagementList', 195],
  ['the list of tracks', 'HomeSheet/TRACKS_BUTTON', 'DataManagementList', 180],
  // It reads a first forecast.
  [
    'the weather',
    'OrvaneMainBottomSheetNewPlace/WEATHER_BUTTON',
    'WeatherOverviewScreen/OVERVIEW_TAB',
    1150,
    openPlan,
  ],
  ['the search', 'OrvaneMapSearchBar/SEARCH_BUTTON', 'OrvaneSearch/SEARCH_INPUT', 105, lowerSheet],
])('does little to open %s for the first time', async (name, button, sign, limit, prepare) => {
  const page = await world.restart();
  await page.getByTestId('HomeSheet/CREATE_PLACE_BUTTON').waitFor();
  // Steps on the way to the button come before the count and aren't part of the cost.
  await prepare?.(page);
  const count = await countCalls(page);
  // The sum is dropped on purpose: asking until the page rests sets the count back, so what
  // remains of the start isn't charged to the opening.
  await countToRest(page, count);
  await page.getByTestId(button).first().click();
  await page.getByTestId(sign).first().waitFor();
  // Asked once, as soon as the sign is there: work that follows isn't counted.
  const calls = await count();
  tell(`first opening of ${name}: calls of functions, in thousands`, calls.toFixed(0));
  expect(calls).toBeLessThan(limit);
});
