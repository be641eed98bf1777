import { randomBytes } from 'node:crypto';
import { createServer, type Server } from 'node:http';
import { gzipSync } from 'node:zlib';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { openWorld, type World } from '../e2e/browser';
import { median, SPEEDS, slowDown, tell } from './measuring';

/** A harbour's mobile network: 8 Mbit/s, in bytes a second. */
const BYTES_PER_SECOND = 1_000_000;
const LATENCY = 40;
const ROUNDS = 3;
/** Both wait for the line, which counts less on a slow processor: a busy machine has shown 1.3, and slowed down 1.8. */
const LIMIT = 2.5;

let world: World;
let empty: Server;

const showFirstPage = async (page: Page) => {
  await page.goto(world.simulators.origin);
  await page.getByTestId(/^OrvaneSignupUI\/EMAIL_INPUT(_REF)?$/).waitFor();
};

/** A script as long as all that the first page brings. It has the same code, of which nothing runs. */
const idleScript = async (page: Page) => {
  const files = await page.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .flatMap((entry) =>
        entry instanceof PerformanceResourceTiming ? [{ name: entry.name, size: entry.encodedBodySize }] : [],
      ),
  );
  const scripts = files.filter(({ name }) => name.endsWith('.js'));
  const texts = await Promise.all(scripts.map(async ({ name }) => (await fetch(name)).text()));
  const others = files.filter((file) => !scripts.includes(file)).reduce((sum, { size }) => sum + size, 0);
  return gzipSync(
    `${texts.map((text) => `()=>{${text}\n};`).join('')}//${randomBytes(others).toString('base64')}`,
  );
};

const showEmptyPage = async (page: Page) => {
  const address = empty.address();
  await page.goto(`http://localhost:${typeof address === 'object' && address?.port}`);
};

beforeAll(async () => {
  world = await openWorld();
  await showFirstPage(world.page);
  const script = await idleScript(world.page);
  empty = createServer(({ url }, response) => {
    if (url === '/idle.js') {
      response.writeHead(200, { 'Content-Type': 'text/javascript', 'Content-Encoding': 'gzip' }).end(script);
    } else {
      response.writeHead(200, { 'Content-Type': 'text/html' }).end('<script src="/idle.js"></script>');
    }
  });
  await new Promise<void>((resolve) => void empty.listen(0, resolve));
}, 60_000);
afterAll(async () => {
  empty.close();
  await world.close();
});

/** Everything is fetched: a newcomer's browser holds nothing yet. */
const timeOf = async (show: (page: Page) => Promise<void>, slower: number) => {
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
  await show(page);
  const took = Date.now() - begun;
  await page.close();
  return took;
};

it.each(SPEEDS)(
  'shows a newcomer the first page little later than an empty one with as many bytes, %s',
  async (speed, slower) => {
    const times: number[] = [];
    const emptyTimes: number[] = [];
    for (let round = 0; round < ROUNDS; round += 1) {
      emptyTimes.push(await timeOf(showEmptyPage, slower));
      times.push(await timeOf(showFirstPage, slower));
    }
    const ratio = median(times) / median(emptyTimes);
    tell(`first page over 8 Mbit/s, ${speed}, in milliseconds`, `${median(times)}`);
    tell('… / an empty page with as many bytes', ratio.toFixed(2));
    expect(ratio).toBeLessThan(LIMIT);
  },
  120_000,
);
