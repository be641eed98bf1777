import { beforeEach, expect, it, vi } from 'vitest';
import { EVERY_SECOND } from './location';
import { location } from './phone';

const receiver = vi.hoisted(() => ({ refuses: false, isWatched: false }));
vi.mock('react-native', () => ({ AppState: { currentState: 'active' }, Platform: { OS: 'ios' } }));
vi.mock('expo-task-manager', () => ({ defineTask() {} }));
vi.mock('expo-location', () => {
  const begin = async () => {
    if (receiver.refuses) throw new Error('Not at the moment');
    receiver.isWatched = true;
  };
  const end = () => {
    receiver.isWatched = false;
  };
  return {
    Accuracy: {},
    hasServicesEnabledAsync: async () => true,
    startLocationUpdatesAsync: begin,
    stopLocationUpdatesAsync: async () => end(),
    watchPositionAsync: async () => {
      await begin();
      return { remove: end };
    },
  };
});

beforeEach(() => {
  vi.useFakeTimers();
  receiver.refuses = true;
});

it.each([true, false])(
  'begins a watch later that an iPhone has refused, unless that has ended (in the background: %s)',
  async (inBackground) => {
    const watch = () => location.watch(vi.fn(), vi.fn(), { ...EVERY_SECOND, inBackground });
    const begun = watch();
    await vi.advanceTimersByTimeAsync(1000);
    receiver.refuses = false;
    await vi.advanceTimersByTimeAsync(10_000);
    expect(receiver.isWatched).toBe(true);
    begun();
    await vi.advanceTimersByTimeAsync(0);

    receiver.refuses = true;
    const ended = watch();
    ended();
    await vi.advanceTimersByTimeAsync(1000);
    receiver.refuses = false;
    await vi.advanceTimersByTimeAsync(10_000);
    expect(receiver.isWatched).toBe(false);
  },
);
