import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { lowerSheet, openWorld, signIn, type World } from '../e2e/browser';
import { paceOf, slowDown, tell } from './measuring';

const ROUNDS = 3;
/** In multiples of a plain piece of work: half a second where that takes 12 ms at full speed. */
const LIMIT = 10;
/** Milliseconds for which somebody looks at the chart before the first press. */
const LOOK = 2000;

let world: World;
beforeAll(async () => {
  world = await openWorld();
  await signIn(world);
}, 120_000);
afterAll(() => world?.close());

/** Milliseconds from the press until something of the screen can be seen. */
const firstOpening = async (page: Page, button: string, sign: string) => {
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

it.each<[string, string, string, ((page: Page) => Promise<unknown>)?]>([
  ['the list of places', 'HomeSheet/CREATE_PLACE_BUTTON', 'DataManagementList'],
  ['the list of tracks', 'HomeSheet/TRACKS_BUTTON', 'DataManagementList'],
  [
    'the weather',
    'OrvaneMainBottomSheetNewPlace/WEATHER_BUTTON',
    'WeatherOverviewScreen/OVERVIEW_TAB',
    openPlan,
  ],
  ['the search', 'OrvaneMapSearchBar/SEARCH_BUTTON', 'OrvaneSearch/SEARCH_INPUT', lowerSheet],
])(
  "opens %s for the first time at once, also at a fourth of the processor's speed",
  async (name, button, sign, prepare) => {
    const times: number[] = [];
    for (let round = 0; round < ROUNDS; round += 1) {
      const page = await world.restart();
      await slowDown(page, 4);
      await page.getByTestId('HomeSheet/CREATE_PLACE_BUTTON').waitFor();
      await page.waitForTimeout(LOOK);
      await prepare?.(page);
      const time = await firstOpening(page, button, sign);
      await page.waitForTimeout(LOOK);
      times.push(time / (await paceOf(page)));
    }
    // The best of them: whatever else the machine does only adds to it.
    const best = Math.min(...times);
    tell(`first opening of ${name} / a plain piece of work`, best.toFixed(1));
    expect(best).toBeLessThan(LIMIT);
  },
);
