import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { openAccountPages, openWorld, passNotice, passOnboarding, type World } from './browser';

let world: World;
const asked: string[] = [];
/** A sailing processor on the developer's own machine. */
const processor = createServer(({ method, url }, answer) => {
  asked.push(`${method} ${url}`);
  answer.writeHead(200, { 'access-control-allow-origin': '*' }).end('wind and waves');
});
beforeAll(async () => {
  processor.listen(0, '127.0.0.1');
  world = await openWorld();
  const pages = await openAccountPages(world, 'ida@crew.tovric.example');
  await pages.getByLabel('New password').fill('fair-winds');
  await pages.getByLabel('First name').fill('Ida');
  await pages.getByRole('button', { name: 'Create account' }).click();
  await passOnboarding(world);
  await passNotice(world);
});
afterAll(async () => {
  processor.close();
  await world?.close();
});

const press = (name: string) => world.page.getByRole('button', { name, exact: true }).last().click();

it('lets the makers look inside what users get: at the state, and at what a device answers', async () => {
  const { page } = world;
  await page.keyboard.press('F8');
  const download = page.waitForEvent('download');
  await press('Share redux store');
  const file = await download;
  expect(file.suggestedFilename()).toMatch(/^redux_store_\d+\.json$/);
  const state = JSON.parse(await readFile(await file.path(), 'utf8'));
  expect(state.auth.user.first_name).toBe('Ida');
  expect(state).not.toHaveProperty('userTokens');

  await press('Debug Protocols');
  await press('Debug Lorvex Sensor Logs download');
  const address = processor.address();
  await page
    .getByLabel('input lorvex ip:port')
    .fill(`127.0.0.1:${typeof address === 'object' && address?.port}`);
  await press('Download');
  await page.getByText('"percentage": 100').waitFor();
  await press('Check sensor file');
  await page.getByText('"size": 14').waitFor();
  expect(asked).toEqual(['GET /logs/dumb_id']);
  await press('Exit');
  await press('Exit');
  await press('Cancel');

  // No build has the other benches without being told to.
  await page.getByText('Logs Screen').waitFor();
  expect(await page.getByRole('button', { name: /^(D\.|Dump|Debug) / }).count()).toBe(0);
});
