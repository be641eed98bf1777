import { afterEach, expect, it, vi } from 'vitest';
import { pictureAt, pictureAtOnce } from './pictures';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

it('asks once for a picture, but again while the network is away', async () => {
  vi.useFakeTimers();
  let isOnline = false;
  const asked: string[] = [];
  class Picture {
    onload = () => {};
    onerror = () => {};
    set src(address: string) {
      asked.push(address);
      queueMicrotask(() => (isOnline ? this.onload() : this.onerror()));
    }
  }
  vi.stubGlobal('Image', Picture);

  const picture = pictureAt('anchor.png');
  pictureAt('anchor.png');
  await vi.advanceTimersByTimeAsync(3000);
  expect([asked, pictureAtOnce('anchor.png')]).toEqual([['anchor.png'], undefined]);
  isOnline = true;
  await vi.advanceTimersByTimeAsync(60_000);
  expect(pictureAtOnce('anchor.png')).toBe(await picture);
  expect(asked).toHaveLength(2);
});
