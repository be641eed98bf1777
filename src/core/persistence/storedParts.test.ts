import { beforeEach, expect, it } from 'vitest';
import { createStoredParts } from './storedParts';

let disk: Map<string, string>;
beforeEach(() => {
  disk = new Map();
});

type Parts = ReturnType<typeof createStoredParts>;

/** Writes them, and gives how many characters that took. The application may end after so many steps. */
const write = (parts: Parts, slices: Record<string, unknown>, steps = Number.POSITIVE_INFINITY) => {
  let written = 0;
  for (const { texts, done } of parts.change(new Map(Object.entries(slices))).slice(0, steps)) {
    for (const [name, text] of texts) {
      if (text === null) disk.delete(name);
      else disk.set(name, text);
      written += text?.length ?? 0;
    }
    done();
  }
  return written;
};

const start = () => {
  const parts = createStoredParts();
  const damaged: string[] = [];
  const slices = parts.read(disk, ['tracks', 'offline'], (name) => damaged.push(name));
  return { parts, slices, damaged };
};

const positions = (count: number) => Array.from({ length: count }, (_, index) => [10 + index, 59 - index]);
const track = (id: string) => ({ client_id: id, geometry: { coordinates: positions(5000) } });

it('writes again only what has changed, also after a start', () => {
  const tracks = [track('a'), track('b')];
  const all = write(createStoredParts(), {
    tracks,
    offline: { outbox: [{ meta: { transaction: 1 }, item: tracks[0] }] },
  });
  expect(all).toBeLessThan(1.1 * JSON.stringify(tracks).length);

  const { parts, slices } = start();
  expect(slices.tracks).toEqual(tracks);
  const [first, second] = Object.values(slices.tracks ?? {});
  const renamed = [{ ...first, name: 'Round the skerries' }, second];
  expect(write(parts, { tracks: renamed })).toBeLessThan(500);
  expect(start().slices).toEqual({
    tracks: renamed,
    offline: { outbox: [{ meta: { transaction: 1 }, item: tracks[0] }] },
  });
  write(parts, { tracks: [], offline: {} });
  expect(disk.size).toBe(2);
});

it('has what was there before while not all of a change is written, and leaves nothing of that for good', () => {
  const parts = createStoredParts();
  write(parts, { tracks: [{ client_id: 'a' }] });
  const long = Array.from({ length: 60 }, (_, index) => ({
    ...track(String(index)),
    note: 'x'.repeat(100_000),
  }));
  write(parts, { tracks: long }, 1);
  expect(disk.size).toBeGreaterThan(20);
  expect(start().slices.tracks).toEqual([{ client_id: 'a' }]);
  // It goes on where it has failed.
  expect(write(parts, { tracks: long })).toBeLessThan(6_000_000);
  expect(start().slices.tracks).toEqual(long);
  write(start().parts, { tracks: [] });
  expect(disk.size).toBe(1);
});

it('does without an item that lacks a part, for it would take the place of the whole one in the cloud', () => {
  write(createStoredParts(), { tracks: [track('a'), track('b')], offline: {} });
  const [name = ''] = [...disk].find(([, text]) => text.startsWith('[[')) ?? [];
  disk.delete(name);
  const { slices, damaged } = start();
  expect(slices).toEqual({ tracks: [null, track('b')], offline: {} });
  expect(damaged[0]).toBe(name);
});

it('takes nothing that the cloud sends for the name of a part', () => {
  const tracks = [{ client_id: 'a', unread: { '#': 'tracks', inner: { '#': { '#': ['offline'] } } } }];
  write(createStoredParts(), { tracks });
  expect(start().slices).toEqual({ tracks });
});
