import { afterAll, beforeAll, expect, it } from 'vitest';
import { goAboard } from './aboard';
import { openWorld, signIn, type World } from './browser';
import { stored } from './stored';

let world: World;
let leave = () => {};
beforeAll(async () => {
  world = await openWorld();
});
afterAll(async () => {
  leave();
  await world?.close();
});

/** One gray pixel. */
const PICTURE = Buffer.from(
  '/9j/2wBDAAEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQEBAQH/wAALCAABAAEBAR' +
    'EA/8QAFAABAAAAAAAAAAAAAAAAAAAAAP/EABQQAQAAAAAAAAAAAAAAAAAAAAD/2gAIAQEAAD8AP//Z',
  'base64',
);
/** Where a picture was taken: 33° 54′ 36″ S, 18° 25′ 12″ W. */
const POSITION = Buffer.from(
  '/+EAiEV4aWYAAE1NACoAAAAIAAGIJQAEAAAAAQAAABoAAAAAAAQAAQACAAAAAlMAAAAAAgAFAAAAAwAAAFAAAwACAAAAAlcAAAAABAAFAAAAAw' +
    'AAAGgAAAAAAAAAIQAAAAEAAAA2AAAAAQAADhAAAABkAAAAEgAAAAEAAAAZAAAAAQAABLAAAABk',
  'base64',
);
const photo = (name: string, ...notes: Buffer[]) => ({
  name,
  mimeType: 'image/jpeg',
  buffer: Buffer.concat([PICTURE.subarray(0, 2), ...notes, PICTURE.subarray(2)]),
});

const changes = () =>
  world.simulators.requests.filter(({ method, path }) => method !== 'GET' && path.includes('/tracks'));

const stop = async () => {
  await world.page.getByText('Navigate', { exact: true }).click();
  await world.page.getByText('Stop track').click();
};

it('records a trip through a dead zone and an end of the application, and brings it to the cloud with its photos', async () => {
  const { simulators } = world;
  simulators.boat.sail(
    [
      [10.62, 59.66],
      [10.62, 59.6],
    ],
    60,
  );
  leave = await goAboard(world);
  await signIn(world);
  await world.page.getByText('Navigate', { exact: true }).click();
  await world.page.getByText('Start track').click();
  await world.page.getByText('Recording time').waitFor();
  await world.page.waitForTimeout(5000);

  simulators.orders.add({ path: '/reachability', status: 503 });
  simulators.orders.add({ path: '/items', drop: 'request' });
  leave();
  const page = await world.restart();
  leave = await goAboard(world);
  await page.getByText('What do you want to do with this track?').waitFor({ timeout: 30_000 });
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.waitForTimeout(3000);
  await stop();
  await page.getByRole('button', { name: 'Save', exact: true }).click();

  const field = (name: string) => page.getByTestId(`OrvaneTracksEdit/${name}`);
  await field('NAME_INPUT').fill('Fjord');
  await field('START_INPUT').fill('Drøbak');
  await field('DESTINATION_INPUT').fill('Son');
  const picker = page.waitForEvent('filechooser');
  await field('ADD_PHOTOS_ICON').click();
  await (await picker).setFiles([photo('1.jpg', POSITION), photo('2.jpg')]);
  await expect.poll(() => field('REMOVE_PHOTO_ICON').count()).toBe(2);
  await page.getByTestId('TracksSaveScreen/SAVE_BUTTON').click();
  await page.getByTestId('TracksSaveScreen/SAVE_BUTTON').waitFor({ state: 'detached' });
  await expect.poll(() => stored(world, 'offline')).toContain('Fjord');

  leave();
  const last = await world.restart();
  await last.getByText('Navigate', { exact: true }).waitFor();
  simulators.requests.splice(0);
  simulators.orders.clear();
  await expect.poll(() => changes().length, { timeout: 60_000 }).toBe(3);
  const [track, ...photos] = changes();
  expect(track).toMatchObject({ method: 'POST', path: expect.stringMatching(/\/tracks$/) });
  expect(JSON.stringify(track?.body)).toContain('Fjord');
  expect(photos.map(({ path }) => path.split('/').at(-1))).toEqual(['images', 'images']);
  expect(photos.map(({ body }) => JSON.stringify(body).includes('latitude'))).toEqual([true, false]);
  expect(await last.getByText('What do you want to do with this track?').count()).toBe(0);
}, 240_000);
