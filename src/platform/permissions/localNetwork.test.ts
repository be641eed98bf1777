import { expect, it, vi } from 'vitest';
import { BoatNetwork } from '../../../simulators/boat/network/boatNetwork';
import { ashore } from '../testing/testAboard';
import { findsItself } from './localNetwork';

it('takes a phone that finds nothing, not even itself, for one that may not look around', async () => {
  vi.useFakeTimers();
  const phone = new BoatNetwork().phone('skerry');
  const answers = Promise.all([
    findsItself(phone.nearbyServices, 1000),
    findsItself(ashore.nearbyServices, 1000),
  ]);
  await vi.advanceTimersByTimeAsync(1000);
  expect(await answers).toEqual([true, false]);
  expect(phone.published.size).toBe(0);
  vi.useRealTimers();
});
