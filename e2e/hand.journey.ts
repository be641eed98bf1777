import type { Page } from 'playwright-core';
import { afterAll, expect, it } from 'vitest';
import { lowerSheet, openWorld, signIn, standAt, type World } from './browser';
import { countDrawings, countsDuring } from './drawings';
import { edge, restingEdge } from './sheet';

let world: World;
afterAll(() => world?.close());

const hold = async (page: Page, x: number, y: number) => {
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.waitForTimeout(700);
  await page.mouse.up();
};
const manyPlaces = Array.from({ length: 10_000 }, (_, index) => ({
  _id: `p${index}`,
  client_id: `c${index}`,
  title: `Anchorage ${index}`,
  category_id: 'Anchoring',
  flags: 2,
  geometry: {
    type: 'Point',
    coordinates: [10.3 + (index % 100) * 0.006, 59.5 + Math.floor(index / 100) * 0.003],
  },
}));

it('follows the hand with the chart and the sheet, and draws nothing else meanwhile', async () => {
  world = await openWorld();
  await countDrawings(world.context);
  await standAt(world, 59.65, 10.6);
  world.simulators.orders.add({
    method: 'GET',
    path: '/items/api/v2/places',
    status: 200,
    body: manyPlaces,
  });
  await world.page.reload();
  await signIn(world);
  const { page } = world;
  await lowerSheet(page);
  const nothing = { drawings: 0, changes: 0, stalls: [] };
  // The cards in the sheet get their pictures one after the other.
  const isCalm = async () => (await countsDuring(page, () => page.waitForTimeout(3000))).drawings === 0;
  await expect.poll(isCalm, { timeout: 60_000 }).toBe(true);

  await page.mouse.move(200, 300);
  await page.mouse.down();
  await page.mouse.move(220, 320, { steps: 5 });
  await page.waitForTimeout(500);
  const panned = await countsDuring(page, async () => {
    for (const end = Date.now() + 10_000; Date.now() < end; ) {
      const angle = Date.now() / 600;
      await page.mouse.move(200 + 100 * Math.sin(angle), 350 + 100 * Math.cos(angle / 2));
    }
  });
  expect(panned).toEqual(nothing);
  // Only now the application hears where the chart is.
  const changes = () => page.evaluate(() => window.counts.changes);
  const before = await changes();
  await page.mouse.up();
  await expect.poll(changes).toBeGreaterThan(before);

  // The inspector comes in a sheet.
  await hold(page, 200, 250);
  const start = await restingEdge(page);
  await page.mouse.move(195, start + 7);
  await page.mouse.down();
  await page.mouse.move(195, start + 50, { steps: 5 });
  await page.waitForTimeout(200);
  const grip = (await edge(page)) - (start + 50);
  const pulled = await countsDuring(page, async () => {
    for (let way = 50; way <= 250; way += 10) {
      await page.mouse.move(195, start + way);
    }
    await page.waitForTimeout(100);
  });
  expect(await edge(page)).toBeCloseTo(start + 250 + grip, 0);
  await page.mouse.up();
  expect(pulled).toEqual(nothing);

  // Panels wait below the edge; a browser that looks for them there must not push the chart up.
  const pushed = await page.evaluate(() => {
    document.body.scrollTo(0, 100);
    return document.body.scrollTop;
  });
  expect(pushed).toBe(0);
});
