import { afterAll, beforeAll, expect, it } from 'vitest';
import { openWorld, type World } from '../e2e/browser';
import { countCalls, tell } from './measuring';

let world: World;
beforeAll(async () => {
  world = await openWorld();
}, 60_000);
afterAll(() => world.close());

/** Over a harbour's mobile network the bytes count, and on a slow device what runs. */
it('brings little to a newcomer, and runs little until the first page is there', async () => {
  const page = await world.context.newPage();
  const count = await countCalls(page);
  await page.goto(world.simulators.origin);
  await page.getByTestId(/^OrvaneSignupUI\/EMAIL_INPUT(_REF)?$/).waitFor();
  const calls = await count();
  // What the next pages need comes right after it.
  await page.waitForTimeout(5000);
  const bytes = await page.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .reduce(
        (sum, entry) => sum + (entry instanceof PerformanceResourceTiming ? entry.encodedBodySize : 0),
        0,
      ),
  );
  tell("a newcomer's page: kilobytes", (bytes / 1024).toFixed(0));
  tell('… calls of functions until it is there, in thousands', calls.toFixed(0));
  expect(bytes / 1024).toBeLessThan(2200);
  expect(calls).toBeLessThan(330);
});
