import { expect, it } from 'vitest';
import { createApplication, PERSIST_STORE_FOLDER } from '@/app/createApplication';
import { postPlace } from '@/content/places/placeOperations';
import { setIsDeferredLink } from '@/core/links/deepLinking';
import { persistence } from '@/core/persistence/holder';
import { createDisk, createTestPlatform, type Disk } from '@/platform/testing/testPlatform';
import { place, storedFleet } from './fleet';
import { callsOf, costOf, median, tell } from './measuring';

const start = async (disk: Disk) => {
  const application = createApplication(createTestPlatform(disk).platform);
  await application.restored;
  return application;
};

/** A phone that has such a fleet, as it writes that itself. */
const phoneWith = async (places: number, others: number) => {
  const disk = createDisk();
  const fleet = storedFleet(places, others);
  for (const [name, slice] of Object.entries(fleet)) {
    disk.entries.set(`${PERSIST_STORE_FOLDER}/${name}`, JSON.stringify(slice));
  }
  const { kill } = await start(disk);
  await persistence().writeNow();
  kill();
  return { disk, texts: Object.values(fleet).map((slice) => JSON.stringify(slice)) };
};

const time = async (work: () => unknown, rounds = 9) => {
  const times: number[] = [];
  for (let round = 0; round < rounds; round += 1) {
    times.push(await costOf(work));
  }
  return median(times);
};

it('restores a fleet little slower than one text with all of it can be parsed', async () => {
  const { disk, texts } = await phoneWith(10_000, 1000);
  const plain = await time(() => texts.map((text) => JSON.parse(text)));
  const restored = await time(async () => (await start(disk)).kill());
  const ratio = restored / plain;
  tell('start with 10,000 places, 1,000 routes, 1,000 tracks / plain parsing', ratio.toFixed(2));
  expect(ratio).toBeLessThan(2.5);
});

it('writes of a renamed place little more than the names of all', async () => {
  const { disk, texts } = await phoneWith(10_000, 0);
  const { store, kill } = await start(disk);
  const { set } = disk.entries;
  let characters = 0;
  disk.entries.set = (name, text) => {
    characters += text.length;
    return set.call(disk.entries, name, text);
  };
  let index = 0;
  const cost = await time(async () => {
    index += 1;
    store.dispatch(postPlace({ ...place(index), title: 'Renamed' }));
    await persistence().writeNow();
  });
  kill();
  const ratio = characters / index / texts.join().length;
  tell('written for one edit / stored list of 10,000 places', ratio.toFixed(3));
  tell('one edit until it is written, in milliseconds', cost.toFixed(1));
  expect(ratio).toBeLessThan(0.013);
});

it('does no more for an action the more places there are', async () => {
  const callsWith = async (places: number) => {
    const { disk } = await phoneWith(places, 0);
    const { store, kill } = await start(disk);
    const calls = await callsOf(() => {
      for (let count = 0; count < 100; count += 1) {
        store.dispatch(setIsDeferredLink(false));
      }
    });
    kill();
    return calls;
  };
  const ratio = (await callsWith(10_000)) / (await callsWith(10));
  tell('calls of functions for an action that changes nothing: 10,000 places / ten', ratio.toFixed(2));
  expect(ratio).toBeLessThan(1.1);
});
