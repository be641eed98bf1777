import { expect, it, vi } from 'vitest';
import { createLanes } from './lanes';

it('lets works with one host wait for each other, and ends at once what is given up meanwhile', async () => {
  const inLane = createLanes(1);
  const begun: string[] = [];
  const ends = new Map<string, () => void>();
  const work = (name: string, host = 'http://a.example/', signal?: AbortSignal) =>
    inLane(
      host + name,
      () => {
        begun.push(name);
        return new Promise<void>((_resolve, fail) => ends.set(name, fail));
      },
      signal,
    ).catch(() => name);
  const giveUp = new AbortController();
  const first = work('first');
  const second = work('second', undefined, giveUp.signal);
  work('third');
  work('other', 'http://b.example/');
  giveUp.abort();
  expect(await second).toBe('second');
  expect(begun).toEqual(['first', 'other']);
  ends.get('first')?.();
  await first;
  await vi.waitFor(() => expect(begun).toEqual(['first', 'other', 'third']));
});
