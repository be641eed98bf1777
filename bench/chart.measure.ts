import path from 'node:path';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { openWorld, signIn, type World } from '../e2e/browser';
import { median, SPEEDS, slowDown, tell } from './measuring';

const RENDERER = path.join(import.meta.dirname, '../node_modules/maplibre-gl/dist/maplibre-gl.js');
const ROUNDS = 5;

let world: World;
/** The address of the chart. */
let style: string;
beforeAll(async () => {
  world = await openWorld();
  const asked = world.context.waitForEvent('request', (request) => request.url().includes('/relay/style?'));
  await signIn(world);
  style = (await asked).url();
}, 120_000);
afterAll(() => world.close());

/** From the opening of the page to the first complete picture of the chart. */
const firstChart = async (slower: number) => {
  world.page = await world.context.newPage();
  await slowDown(world.page, slower);
  const report = world.context.waitForEvent('request', (request) =>
    (request.postData() ?? '').includes('telvar_charts_is_ready'),
  );
  const begun = Date.now();
  await world.page.goto(world.simulators.origin);
  // It is sent a little later.
  const { at } = (await report).postDataJSON();
  return Date.parse(at) - begun;
};

/** The same picture by the renderer alone, on an otherwise empty page. */
const onAnEmptyPage = async (slower: number) => {
  const page = await world.context.newPage();
  await slowDown(page, slower);
  const begun = Date.now();
  await page.goto(`${world.simulators.origin}/reachability`);
  await page.addScriptTag({ path: RENDERER });
  await page.evaluate(async (address) => {
    const container = document.createElement('div');
    container.style.cssText = 'position:fixed;inset:0';
    document.body.append(container);
    const { maplibregl } = window as unknown as { maplibregl: typeof import('maplibre-gl') };
    const map = new maplibregl.Map({ container, style: address, center: [0, 0], zoom: 2 });
    await new Promise((resolve) => map.once('load', resolve));
  }, style);
  const took = Date.now() - begun;
  await page.close();
  return took;
};

it.each(SPEEDS)(
  'shows the chart in twice the time that the renderer alone needs, %s',
  async (speed, slower) => {
    const application: number[] = [];
    const renderer: number[] = [];
    for (let round = 0; round < ROUNDS; round += 1) {
      // Each alone: the other's page would take its share of the processor.
      await world.page.close();
      renderer.push(await onAnEmptyPage(slower));
      application.push(await firstChart(slower));
    }
    const ratio = median(application) / median(renderer);
    tell(`from the page to the chart / the same by the renderer alone, ${speed}`, ratio.toFixed(2));
    tell('in milliseconds', `${median(application)} / ${median(renderer)}`);
    expect(ratio).toBeLessThan(2);
  },
  180_000,
);
