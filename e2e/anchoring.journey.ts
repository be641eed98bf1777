import { afterEach, expect, it } from 'vitest';
import { goAboard } from './aboard';
import { lowerSheet, openFromHome, openWorld, passNotice, signIn, type World } from './browser';

let world: World;
let leave = () => {};
afterEach(async () => {
  leave();
  await world?.close();
});

it('wakes whoever sleeps at anchor when the boat drifts, and shows the vessels around', async () => {
  world = await openWorld();
  const { context, page, simulators } = world;
  await context.addInitScript(() => {
    const { play } = HTMLMediaElement.prototype;
    HTMLMediaElement.prototype.play = function () {
      Object.assign(window, { siren: this });
      return play.call(this);
    };
  });
  await page.reload();
  const isSounding = () =>
    page.evaluate(() => {
      const siren: unknown = Reflect.get(window, 'siren');
      return siren instanceof HTMLMediaElement && !siren.paused && siren.currentTime > 0;
    });
  simulators.boat.sail([
    [10.62, 59.65, 0],
    [10.62, 59.65, 3600],
  ]);
  leave = await goAboard(world);
  await signIn(world);
  await passNotice(world);
  await lowerSheet(page);

  await page.getByTestId('OrvaneAnchoringAlarm/ANCHORING_ALARM_ICON').click();
  await page.getByRole('button', { name: 'Not now' }).click();
  await page.getByRole('button', { name: 'Turn on alarm' }).click();
  await page.getByRole('button', { name: 'I understand' }).click();
  await page.getByText('Anchor alarm on').waitFor();
  expect(await isSounding()).toBe(false);

  // The harbor's network ends at night.
  await context.setOffline(true);
  simulators.boat.sail([
    [10.62, 59.65, 0],
    [10.62, 59.655, 5],
  ]);
  const alarm = page.getByText('Your boat has left the anchoring zone!');
  await alarm.waitFor();
  await expect.poll(isSounding).toBe(true);
  await page.getByText('Dismiss').last().click();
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
