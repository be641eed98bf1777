import path from 'node:path';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { openWorld, signIn, type World } from '../e2e/browser';
import { median, tell } from './measuring';

const RENDERER = path.join(import.meta.dirname, '../node_modules/maplibre-gl/dist/maplibre-gl.js');
const ROUNDS = 3;

let world: World;
beforeAll(async () => {
  world = await openWorld();
}, 60_000);
afterAll(() => world.close());

/** From the engine's word on what it can draw to the first complete picture of it. */
const firstChart = async () => {
  const { context } = world;
  const picture = context.waitForEvent('request', (request) =>
    (request.postData() ?? '').includes('telvar_charts_is_ready'),
  );
  await context.waitForEvent('response', (answer) => answer.url().includes('/relay/style/getstyles'));
  const begun = Date.now();
  await picture;
  return Date.now() - begun;
};

/** The same picture by the renderer alone, on an otherwise empty page. */
const onAnEmptyPage = async (style: string, center: [number, number], zoom: number) => {
  const page = await world.context.newPage();
  await page.goto(`${world.simulators.origin}/reachability`);
  await page.addScriptTag({ path: RENDERER });
  const took = await page.evaluate(
    async ([address, position, closeness]) => {
      const container = document.createElement('div');
      container.style.cssText = 'position:fixed;inset:0';
      document.body.append(container);
      const { maplibregl } = window as unknown as { maplibregl: typeof import('maplibre-gl') };
      const start = performance.now();
      const map = new maplibregl.Map({ container, style: address, center: position, zoom: closeness });
      await new Promise((resolve) => map.once('load', resolve));
      return performance.now() - start;
    },
    [style, center, zoom] as const,
  );
  await page.close();
  return took;
};

it('shows the first chart in less than twice the time that the renderer alone needs', async () => {
  const style = world.context.waitForEvent('request', (request) => request.url().includes('/relay/style?'));
  const first = firstChart();
  await signIn(world);
  await first;
  const address = (await style).url();

  const application: number[] = [];
  const renderer: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    const chart = firstChart();
    await world.restart();
    application.push(await chart);
    renderer.push(await onAnEmptyPage(address, [0, 0], 2));
  }
  const ratio = median(application) / median(renderer);
  tell('first chart / the same chart by the renderer alone', ratio.toFixed(2));
  expect(ratio).toBeLessThan(2);
}, 180_000);
