import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { afterAll, expect, it } from 'vitest';
import { createApplication } from '@/app/createApplication';
import { postPlace } from '@/content/places/placeOperations';
import { setIsDeferredLink } from '@/core/links/deepLinking';
import { withSingle } from '@/platform/entries/entries';
import { createTestPlatform } from '@/platform/testing/testPlatform';
import { place, storedFleet } from './fleet';
import { costOf, median, tell } from './measuring';

const folder = mkdtempSync(path.join(tmpdir(), 'fleet-'));
afterAll(() => rmSync(folder, { recursive: true }));

const fileOf = (name: string) => path.join(folder, `${name}.json`);
const write = (state: Record<string, unknown>) => {
  for (const [name, slice] of Object.entries(state)) {
    writeFileSync(fileOf(name), JSON.stringify(slice));
  }
};
const read = (name: string) => readFile(fileOf(name), 'utf8').catch(() => null);

const names = () => readdirSync(folder).map((file) => path.basename(file, '.json'));

const start = async () => {
  const { platform } = createTestPlatform();
  platform.openEntries = () =>
    withSingle({
      read,
      readAll: async () =>
        new Map(await Promise.all(names().map(async (name) => [name, (await read(name)) ?? ''] as const))),
      names: async () => names(),
      async change(texts) {
        for (const [name, text] of texts) {
          if (text === null) rmSync(fileOf(name), { force: true });
          else writeFileSync(fileOf(name), text);
        }
      },
      rescue: async () => {},
      shred: async () => {},
    });
  const application = createApplication(platform);
  await application.restored;
  return application;
};

const time = async (work: () => unknown, rounds = 9) => {
  const times: number[] = [];
  for (let round = 0; round < rounds; round += 1) {
    times.push(await costOf(work));
  }
  return median(times);
};

it('restores a fleet little slower than its files can be read and parsed', async () => {
  write(storedFleet(10_000, 1000));
  const names = ['places', 'routes', 'tracks'];
  const plain = await time(() =>
    Promise.all(names.map(async (name) => JSON.parse((await read(name)) ?? ''))),
  );
  const restored = await time(async () => (await start()).kill());
  const ratio = restored / plain;
  tell('start with 10,000 places, 1,000 routes, 1,000 tracks / plain parsing', ratio.toFixed(2));
  expect(ratio).toBeLessThan(1.5);
});

it('stores fifty queued edits in less room than the list of places', async () => {
  write(storedFleet(10_000, 0));
  const list = readFileSync(fileOf('places')).length;
  const { store, kill } = await start();
  for (let index = 0; index < 50; index += 1) {
    store.dispatch(postPlace({ ...place(index), title: 'Renamed' }));
  }
  await expect.poll(() => read('offline'), { timeout: 5000 }).toContain('"lastTransaction":50');
  kill();
  const ratio = readFileSync(fileOf('offline')).length / list;
  tell('stored outbox with 50 edits / stored list of 10,000 places', ratio.toFixed(3));
  expect(ratio).toBeLessThan(1);
});

it('handles an action no slower the more places there are', async () => {
  const costWith = async (places: number) => {
    write(storedFleet(places, 0));
    const { store, kill } = await start();
    const cost = await time(() => {
      for (let count = 0; count < 2000; count += 1) {
        store.dispatch(setIsDeferredLink(false));
      }
    });
    const edit = await time(() => store.dispatch(postPlace({ ...place(1), title: 'Renamed' })), 15);
    kill();
    return { cost, edit };
  };
  const few = await costWith(10);
  const many = await costWith(10_000);
  tell('an action that changes nothing: 10,000 places / ten', (many.cost / few.cost).toFixed(2));
  tell('one edit: 10,000 places, in milliseconds', many.edit.toFixed(2));
  expect(many.cost / few.cost).toBeLessThan(1.5);
});
