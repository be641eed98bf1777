/*
 * Compares routes, opens the forecast along one and moves the departure by a day, then checks the
 * saved card. The forecasts are counted before and after the move, to show that they are reused.
 * Language and time zone are set for the browser alone, so dates expected here must be worked out
 * for that same zone.
 */
import { afterAll, expect, it } from 'vitest';
import { openWorld, type World } from './browser';
import { compareRoutes } from './compareRoutes';

let world: World;
afterAll(() => world?.close());

/** Half an hour off the world's hours. */
const NEWFOUNDLAND = 'America/St_Johns';

it('chooses the departure by the weather along a route, in French and by another clock, and saves it with the route', async () => {
  world = await openWorld(undefined, { locale: 'fr-FR', timezoneId: NEWFOUNDLAND });
  const { page, simulators } = world;
  await compareRoutes(world);

  // Drops what comparing the routes has asked for, so that just the forecasts of this step are
  // counted.
  simulators.requests.splice(0);
  await page.getByRole('button', { name: 'Prévisions météo' }).click();
  const forecasts = () => simulators.requests.filter(({ path }) => path.startsWith('/met/'));
  await expect.poll(forecasts, { timeout: 20_000 }).toHaveLength(3);

  const slider = page.getByTestId('WeatherCardAlongTheRoute/TIME_SLIDER');
  // At first it moves by itself, and back, to show that it can be moved.
  let earlier = NaN;
  // Gives the way since the last look. The first is NaN, which can't pass for rest: positions 0,
  // 40, 0, 0 give NaN, 40, -40, 0.
  const moved = async () => {
    const now = await slider.evaluate(({ scrollLeft }) => scrollLeft);
    const distance = now - earlier;
    earlier = now;
    return distance;
  };
  await expect.poll(moved, { interval: 1500, timeout: 20_000 }).toBe(0);
  const aDay = 155;
  // The wheel acts on what lies under the mouse.
  await slider.hover();
  await page.mouse.wheel(aDay, 0);
  // Leaves time for a needless request to show up before the count.
  await page.waitForTimeout(1000);
  expect(forecasts(), 'another departure needs no other forecasts').toHaveLength(3);

  await page.getByTestId('OrvaneWindOverlay/WIND_OVERLAY_BUTTON').click();
  // The departure; by day the boat arrives tomorrow as well.
  await page
    .getByText(/^DEMAIN \d\d:\d\d$/)
    .first()
    .waitFor();
  await page.getByRole('button', { name: 'Retour' }).click();
  await page.getByTestId('WeatherCardAlongTheRoute/SAVE_BUTTON').click();
  // The weekday can differ between zones: at 01:00 UTC on a Tuesday it is still Monday in
  // Newfoundland, so tomorrow is Tuesday there and Wednesday in UTC.
  const weekday = { weekday: 'long', timeZone: NEWFOUNDLAND } as const;
  const tomorrow = new Date(Date.now() + 86_400_000).toLocaleDateString('fr-FR', weekday);
  const card = page.getByTestId('WeatherCardAlongTheRoute/DEPARTURE_CARD');
  await card.getByText(new RegExp(tomorrow, 'i')).waitFor();
});
