import { afterAll, beforeAll, expect, it } from 'vitest';
import { openWorld, type World } from '../e2e/browser';
import { median, SPEEDS, slowDown, tell } from './measuring';

/** A harbour's mobile network: 8 Mbit/s, in bytes a second. */
const BYTES_PER_SECOND = 1_000_000;
const LATENCY = 40;
const ROUNDS = 3;
const LIMIT = 3000;

let world: World;
beforeAll(async () => {
  world = await openWorld();
}, 60_000);
afterAll(() => world.close());

/** Everything is fetched: a newcomer's browser holds nothing yet. */
const firstPage = async (slower: number) => {
  const page = await world.context.newPage();
  const devTools = await slowDown(page, slower);
  // Without it, the network stays as fast as it is.
  await devTools.send('Network.enable');
  await devTools.send('Network.setCacheDisabled', { cacheDisabled: true });
  await devTools.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: LATENCY,
    downloadThroughput: BYTES_PER_SECOND,
    uploadThroughput: BYTES_PER_SECOND,
  });
  const begun = Date.now();
  await page.goto(world.simulators.origin);
  await page.getByTestId(/^OrvaneSignupUI\/EMAIL_INPUT(_REF)?$/).waitFor();
  const took = Date.now() - begun;
  await page.close();
  return took;
};

it.each(SPEEDS)(
  'shows a newcomer the first page within three seconds over a mobile network, %s',
  async (speed, slower) => {
    const times: number[] = [];
    for (let round = 0; round < ROUNDS; round += 1) {
      times.push(await firstPage(slower));
    }
    tell(`first page over 8 Mbit/s, ${speed}, in milliseconds`, `${median(times)}`);
    expect(median(times)).toBeLessThan(LIMIT);
  },
  120_000,
);
