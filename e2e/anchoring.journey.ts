import { afterAll, afterEach, expect, it } from 'vitest';
import { goAboard } from './aboard';
import { lookAround, lowerSheet, openFromHome, openWorld, signIn, type World } from './browser';
import { stored } from './stored';

let world: World;
let leave = () => {};
afterEach(() => leave());
afterAll(() => world?.close());

/** Tells afterwards whether the siren sounds, on this page and on those that follow it. */
const listen = async ({ context, page }: World) => {
  await context.addInitScript(() => {
    const { play } = HTMLMediaElement.prototype;
    HTMLMediaElement.prototype.play = function () {
      Object.assign(window, { siren: this });
      return play.call(this);
    };
  });
  await page.reload();
  return () =>
    world.page.evaluate(() => {
      const siren: unknown = Reflect.get(window, 'siren');
      // It sounds again and again, and its time begins anew each time.
      return siren instanceof HTMLMediaElement && !siren.paused && siren.played.length > 0;
    });
};

const lieStill = ({ simulators }: World) =>
  simulators.boat.sail([
    [10.62, 59.65, 0],
    [10.62, 59.65, 3600],
  ]);
const drag = ({ simulators }: World) =>
  simulators.boat.sail([
    [10.62, 59.65, 0],
    [10.62, 59.655, 5],
  ]);
const arm = async ({ page }: World) => {
  await page.getByRole('button', { name: 'Turn on alarm' }).click();
  await page.getByRole('button', { name: 'I understand' }).click();
  await page.getByText('Anchor alarm on').waitFor();
};
const openAlarm = ({ page }: World) => page.getByTestId('OrvaneAnchoringAlarm/ANCHORING_ALARM_ICON').click();
const alarmOf = ({ page }: World) => page.getByText('Your boat has left the anchoring zone!');

it('wakes whoever sleeps at anchor when the boat drifts, and shows the vessels around', async () => {
  world = await openWorld();
  const { context, page } = world;
  const isSounding = await listen(world);
  lieStill(world);
  leave = await goAboard(world);
  await signIn(world);
  await lowerSheet(page);

  await openAlarm(world);
  await page.getByRole('button', { name: 'Not now' }).click();
  await arm(world);
  await openAlarm(world);
  await page.getByRole('button', { name: 'Close' }).click();
  expect(await isSounding()).toBe(false);

  // The harbor's network ends at night.
  await context.setOffline(true);
  drag(world);
  const alarm = alarmOf(world);
  await alarm.waitFor();
  await expect.poll(isSounding).toBe(true);
  await lookAround(page);
  await page.getByRole('button', { name: 'Dismiss' }).click();
  await alarm.waitFor({ state: 'detached' });
  expect(await isSounding()).toBe(false);
  await context.setOffline(false);

  await openFromHome(page, 'Traffic');
  await page.getByRole('group', { name: 'Community Traffic' }).getByText('ON').click();
  await page.getByText(/users are visible in map/).waitFor();
  await page.getByTestId('OrvaneRadarEnabled/FERRY_BUTTON').click();
  await page
    .getByText(/kts – .*nm away/)
    .first()
    .waitFor();
});

it('watches without a chart, once its user allows positions, and says at the next start that it has ended', async () => {
  world = await openWorld();
  const isSounding = await listen(world);
  // A browser without a user refuses positions.
  await signIn(world);
  world.simulators.orders.add({ path: '/chart-engine', drop: 'request' });
  await world.restart();
  await lowerSheet(world.page);
  await openAlarm(world);
  await world.page.getByRole('dialog').getByRole('button', { name: 'Close' }).click();

  lieStill(world);
  leave = await goAboard(world);
  await arm(world);
  await expect.poll(() => stored(world, 'armed')).toBe('true');
  await world.restart();
  const ended = world.page.getByText('The app was closed.', { exact: false });
  await ended.waitFor();
  leave();
  leave = await goAboard(world);
  await lowerSheet(world.page);
  await openAlarm(world);
  await world.page.getByRole('button', { name: 'Not now' }).click();
  await arm(world);
  await ended.waitFor({ state: 'detached' });
  drag(world);
  await alarmOf(world).waitFor();
  await expect.poll(isSounding).toBe(true);
  await lookAround(world.page);
  await world.page.keyboard.press('Escape');
  await expect.poll(isSounding).toBe(false);
});
