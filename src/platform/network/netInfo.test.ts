import { AppState } from 'react-native';
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { wayTo } from '../wifi/ways';
import { network } from './netInfo';

const device = vi.hoisted(() => ({ tell: (_state: object) => {}, state: {} }));
vi.mock('@react-native-community/netinfo', () => ({
  NetInfoStateType: { wifi: 'wifi' },
  default: {
    configure: () => {},
    addEventListener(listener: typeof device.tell) {
      device.tell = listener;
    },
    refresh: async () => device.state,
  },
}));

const ADDRESS = 'https://example.com';

// The first connection of a run waits until no earlier one leads elsewhere, which no held clock brings about.
beforeAll(async () => (await wayTo(ADDRESS))());

const world = { isInFront: true, hasInternet: true, questions: 0 };
beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(AppState, 'currentState', 'get').mockImplementation(() =>
    world.isInFront ? 'active' : 'background',
  );
  vi.stubGlobal('fetch', async () => {
    world.questions += 1;
    return { status: world.hasInternet ? 200 : 502 };
  });
});

/**
 * Advancing by nothing first lets a question under way settle, so that the count holds only what
 * the clock brings.
 */
const minutes = async (count: number) => {
  await vi.advanceTimersByTimeAsync(0);
  world.questions = 0;
  await vi.advanceTimersByTimeAsync(60_000 * count);
  return world.questions;
};
/**
 * The state is kept as well as told, because check takes it from refresh.
 */
const join = (state: object) => {
  device.state = state;
  device.tell(state);
};

it('asks now and then whether the internet is there, but in the dark only until it is', async () => {
  const reports: boolean[] = [];
  network.configure(ADDRESS);
  network.subscribe(({ isInternetReachable }) => reports.push(isInternetReachable));
  join({ type: 'wifi', isConnected: true });
  expect(await minutes(10)).toBe(10);
  world.isInFront = false;
  // The timer set while in front may still go off once; its answer of 200 sets no other.
  expect(await minutes(60)).toBeLessThanOrEqual(1);

  // A request has failed.
  world.hasInternet = false;
  expect((await network.check()).isInternetReachable).toBe(false);
  expect(await minutes(60)).toBe(60);
  world.hasInternet = true;
  // The first 200 ends the asking in the background, so an hour brings one question instead of 60.
  expect(await minutes(60)).toBe(1);
  expect(reports).toEqual([false, true, false, true]);

  world.isInFront = true;
  await network.check();
  expect(await minutes(10)).toBe(10);
});
