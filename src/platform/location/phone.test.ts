import type { LocationObject, LocationOptions } from 'expo-location';
import { beforeEach, expect, it, vi } from 'vitest';
import { EVERY_SECOND } from './location';
import { location } from './phone';

type Task = (event: { data: { locations: LocationObject[] } }) => Promise<void>;

const phone = vi.hoisted(() => ({
  refuses: false,
  /** What it was asked for, while it is. */
  watched: undefined as LocationOptions | undefined,
  task: undefined as Task | undefined,
  currentState: 'active',
}));
vi.mock('react-native', () => ({ AppState: phone, Platform: { OS: 'ios' } }));
vi.mock('expo', () => ({ requireOptionalNativeModule: () => null }));
vi.mock('expo-task-manager', () => ({
  defineTask: (_name: string, task: Task) => Object.assign(phone, { task }),
}));
vi.mock('expo-location', () => {
  const begin = (options: LocationOptions) => {
    if (phone.refuses) throw new Error('Not at the moment');
    phone.watched = options;
  };
  const end = () => {
    phone.watched = undefined;
  };
  return {
    Accuracy: { Balanced: 3, BestForNavigation: 6 },
    hasServicesEnabledAsync: async () => true,
    startLocationUpdatesAsync: async (_name: string, options: LocationOptions) => begin(options),
    stopLocationUpdatesAsync: async () => end(),
    watchPositionAsync: async (options: LocationOptions) => {
      begin(options);
      return { remove: end };
    },
  };
});

beforeEach(() => {
  vi.useFakeTimers();
});

it.each([true, false])(
  'begins a watch later that an iPhone has refused, unless that has ended (in the background: %s)',
  async (inBackground) => {
    const watch = () => location.watch(vi.fn(), vi.fn(), { ...EVERY_SECOND, inBackground });
    phone.refuses = true;
    const begun = watch();
    await vi.advanceTimersByTimeAsync(1000);
    phone.refuses = false;
    await vi.advanceTimersByTimeAsync(10_000);
    expect(phone.watched).toBeDefined();
    begun();
    await vi.advanceTimersByTimeAsync(0);

    phone.refuses = true;
    const ended = watch();
    ended();
    await vi.advanceTimersByTimeAsync(1000);
    phone.refuses = false;
    await vi.advanceTimersByTimeAsync(10_000);
    expect(phone.watched).toBeUndefined();
  },
);

/**
 * So many seconds pass in a pocket, with the boat so many metres north of its anchor. An iPhone lets an application sleep that
 * leaves out positions, and is coarse unless the best is asked for.
 */
const lie = async (seconds: number, metres: number) => {
  for (let second = 0; second < seconds; second += 1) {
    await vi.advanceTimersByTimeAsync(1000);
    const { watched, task } = phone;
    if (!watched || (second > 0 && 'distanceInterval' in watched)) continue;
    const isCoarse = watched.accuracy !== 6;
    const coords = {
      longitude: 10.5,
      latitude: 59.5 + (metres + (isCoarse ? 100 * (second % 2) : 0)) / 111_195,
      accuracy: isCoarse ? 100 : 4,
      altitude: 0,
      altitudeAccuracy: 0,
      heading: -1,
      speed: -1,
    };
    await task?.({ data: { locations: [{ coords, timestamp: Date.now() }] } });
  }
};

it('watches a boat that lies still from an iPhone’s pocket, and tells where it is when it moves or somebody asks', async () => {
  phone.currentState = 'background';
  const told = vi.fn();
  location.watch(told, vi.fn(), { interval: 60_000, distance: 40, accuracy: 'high', inBackground: true });
  await lie(3600, 0);
  expect(told).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ accuracy: 4 }));

  const asked = location.current();
  await lie(2, 30);
  expect(await asked).toMatchObject({ time: Date.now() - 1000 });
  expect(told).toHaveBeenCalledTimes(1);
  await lie(2, 45);
  expect(told).toHaveBeenCalledTimes(2);
});
