import path from 'node:path';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { openWorld, signIn, type World } from '../e2e/browser';
import { median, tell } from './measuring';

const RENDERER = path.join(import.meta.dirname, '../node_modules/maplibre-gl/dist/maplibre-gl.js');
const ROUNDS = 5;

let world: World;
beforeAll(async () => {
  world = await openWorld();
}, 60_000);
afterAll(() => world.close());

/** From the opening of the page to the first complete picture of the chart. */
const firstChart = async (open: () => Promise<unknown>) => {
  const picture = world.context.waitForEvent('request', (request) =>
    (request.postData() ?? '').includes('telvar_charts_is_ready'),
  );
  const begun = Date.now();
  await open();
  await picture;
  return Date.now() - begun;
};

/** The same picture by the renderer alone, on an otherwise empty page. */
const onAnEmptyPage = async (style: string, center: [number, number], zoom: number) => {
  const page = await world.context.newPage();
  const begun = Date.now();
  await page.goto(`${world.simulators.origin}/reachability`);
  await page.addScriptTag({ path: RENDERER });
  await page.evaluate(
    async ([address, position, closeness]) => {
      const container = document.createElement('div');
      container.style.cssText = 'position:fixed;inset:0';
      document.body.append(container);
      const { maplibregl } = window as unknown as { maplibregl: typeof import('maplibre-gl') };
      const map = new maplibregl.Map({ container, style: address, center: position, zoom: closeness });
      await new Promise((resolve) => map.once('load', resolve));
    },
    [style, center, zoom] as const,
  );
  const took = Date.now() - begun;
  await page.close();
  return took;
};

it('shows the chart in one and a half times the time that the renderer alone needs', async () => {
  const style = world.context.waitForEvent('request', (request) => request.url().includes('/relay/style?'));
  await firstChart(() => signIn(world));
  const address = (await style).url();

  const application: number[] = [];
  const renderer: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    await world.page.close();
    world.page = await world.context.newPage();
    application.push(await firstChart(() => world.page.goto(world.simulators.origin)));
    renderer.push(await onAnEmptyPage(address, [0, 0], 2));
  }
  const ratio = median(application) / median(renderer);
  tell('from the page to the chart / the same by the renderer alone', ratio.toFixed(2));
  tell('in milliseconds', `${median(application)} / ${median(renderer)}`);
  expect(ratio).toBeLessThan(1.5);
}, 180_000);
