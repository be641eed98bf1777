import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { lowerSheet, openWorld, signIn, type World } from '../e2e/browser';
import { median, slowDown, tell } from './measuring';

const ROUNDS = 3;
/** Milliseconds for which somebody looks at the chart before the first press. */
const LOOK = 2000;

let world: World;
beforeAll(async () => {
  world = await openWorld();
  await signIn(world);
}, 120_000);
afterAll(() => world?.close());

/** Milliseconds from the press until something of the screen can be seen. */
const timeOf = async (page: Page, button: string, sign: string) => {
  const opening = page.evaluate(
    (selector) =>
      new Promise<number>((resolve) => {
        const look = (begun: number) =>
          document.querySelector(selector)?.getClientRects().length
            ? requestAnimationFrame(() => resolve(performance.now() - begun))
            : requestAnimationFrame(() => look(begun));
        addEventListener('pointerup', () => look(performance.now()), { capture: true, once: true });
      }),
    `[data-testid="${sign}"]`,
  );
  await page.getByTestId(button).first().click();
  return opening;
};

const openPlan = (page: Page) => page.getByText('Plan', { exact: true }).click();

/** The limits are multiples of the second opening, which finds all code there and the chart at rest. */
it.each<
  [name: string, button: string, sign: string, limit: number, prepare?: (page: Page) => Promise<unknown>]
>([
  ['the list of places', 'HomeSheet/CREATE_PLACE_BUTTON', 'DataManagementList', 1.8],
  ['the list of tracks', 'HomeSheet/TRACKS_BUTTON', 'DataManagementList', 1.8],
  [
    'the weather',
    'OrvaneMainBottomSheetNewPlace/WEATHER_BUTTON',
    'WeatherOverviewScreen/OVERVIEW_TAB',
    1.8,
    openPlan,
  ],
  ['the search', 'OrvaneMapSearchBar/SEARCH_BUTTON', 'OrvaneSearch/SEARCH_INPUT', 2.8, lowerSheet],
])(
  "opens %s for the first time nearly as soon as later, at a fourth of the processor's speed",
  async (name, button, sign, limit, prepare) => {
    const first: number[] = [];
    const second: number[] = [];
    for (let round = 0; round < ROUNDS; round += 1) {
      const page = await world.restart();
      await slowDown(page, 4);
      await page.getByTestId('HomeSheet/CREATE_PLACE_BUTTON').waitFor();
      await page.waitForTimeout(LOOK);
      await prepare?.(page);
      first.push(await timeOf(page, button, sign));
      await page.waitForTimeout(LOOK);
      await page.goBack();
      await page.waitForTimeout(LOOK);
      second.push(await timeOf(page, button, sign));
    }
    const ratio = median(first) / median(second);
    tell(`first opening of ${name} / the second`, ratio.toFixed(2));
    tell('in milliseconds', `${median(first).toFixed(0)} / ${median(second).toFixed(0)}`);
    expect(ratio).toBeLessThan(limit);
  },
  180_000,
);
