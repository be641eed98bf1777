import path from 'node:path';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { openWorld, signIn, type World } from '../e2e/browser';
import { countCalls, countToRest, median, tell, workOf } from './measuring';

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

/** A page on a line on which each request waits for so many milliseconds. */
const openPage = async (latency = 0) => {
  // Each alone: another page would take its share of the processor.
  await world.page.close();
  world.page = await world.context.newPage();
  const devTools = await world.context.newCDPSession(world.page);
  await devTools.send('Network.enable');
  await devTools.send('Network.emulateNetworkConditions', {
    offline: false,
    latency,
    downloadThroughput: -1,
    uploadThroughput: -1,
  });
};

/** Milliseconds from the opening of the page to the first complete picture of the chart. */
const firstChart = async () => {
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
const onAnEmptyPage = async () => {
  const begun = Date.now();
  await world.page.goto(`${world.simulators.origin}/reachability`);
  await world.page.addScriptTag({ path: RENDERER });
  await world.page.evaluate(async (address) => {
    const container = document.createElement('div');
    container.style.cssText = 'position:fixed;inset:0';
    document.body.append(container);
    const { maplibregl } = window as unknown as { maplibregl: typeof import('maplibre-gl') };
    const map = new maplibregl.Map({ container, style: address, center: [0, 0], zoom: 2 });
    await new Promise((resolve) => map.once('load', resolve));
  }, style);
  return Date.now() - begun;
};

/** What the application costs until the chart is there, in multiples of what the renderer does. */
const compare = async (name: string, costOf: (show: () => Promise<number>) => Promise<number>) => {
  const application: number[] = [];
  const renderer: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    renderer.push(await costOf(onAnEmptyPage));
    application.push(await costOf(firstChart));
  }
  const ratio = median(application) / median(renderer);
  tell(`${name} to the chart / the same by the renderer alone`, ratio.toFixed(2));
  tell('in milliseconds', `${median(application).toFixed(0)} / ${median(renderer).toFixed(0)}`);
  return ratio;
};

it('shows the chart little later than the renderer alone', async () => {
  const ratio = await compare('from the page', async (show) => {
    await openPage();
    return show();
  });
  expect(ratio).toBeLessThan(2);
}, 180_000);

/** Milliseconds. */
const WEAK_LINE = 400;

it('waits for few answers, one after another, until the chart is there', async () => {
  const atOnce: number[] = [];
  const late: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    await openPage();
    atOnce.push(await firstChart());
    await openPage(WEAK_LINE);
    late.push(await firstChart());
  }
  const answers = (median(late) - median(atOnce)) / WEAK_LINE;
  tell('answers that the chart waits for, one after another', answers.toFixed(1));
  expect(answers).toBeLessThan(7.5);
}, 180_000);

/** On a slow device the thread is what the chart waits for. Its work is the same whatever else the machine does. */
it('has little more for the thread to do until the chart is there', async () => {
  const ratio = await compare('work of the thread', async (show) => {
    await openPage();
    return workOf(world.page, show);
  });
  expect(ratio).toBeLessThan(4);
}, 180_000);

it('runs few functions until the chart is there, and few afterwards', async () => {
  await openPage();
  const count = await countCalls(world.page);
  await firstChart();
  const before = await count();
  const after = await countToRest(world.page, count);
  tell('to the chart: calls of functions, in thousands', before.toFixed(0));
  tell('… afterwards, until the application is at rest', after.toFixed(0));
  expect(before).toBeLessThan(530);
  expect(after).toBeLessThan(750);
});
