/*
 * Puts a fake react-native under the toolkit's app state and calls its listeners by hand. One case
 * imitates an engine that remembers time zone offsets, and checks that a new zone shows after a
 * return or a minute of use. The other checks which states end a visit.
 */
import { afterEach, expect, it, vi } from 'vitest';

const system = vi.hoisted(() => ({
  AppState: {
    currentState: 'active',
    listeners: [] as ((state: string) => void)[],
    addEventListener(_event: string, listener: (state: string) => void) {
      this.listeners.push(listener);
      return { remove() {} };
    },
  },
  Platform: { OS: 'android' },
}));
vi.mock('react-native', () => system);
afterEach(() => {
  vi.unstubAllEnvs();
  vi.restoreAllMocks();
});

/** Hermes keeps as many offsets, and forgets the one that nobody has asked for the longest. */
const KEPT = 32;
const keepOffsets = () => {
  // Taken before the spy is set, or the mock would call itself.
  const ask = Date.prototype.getTimezoneOffset;
  const kept = new Map<number, number>();
  vi.spyOn(Date.prototype, 'getTimezoneOffset').mockImplementation(function (this: Date) {
    const month = 12 * this.getUTCFullYear() + this.getUTCMonth();
    const offset = kept.get(month) ?? ask.call(this);
    // A Map keeps the order of insertion: putting the month in anew moves it to the end, so the
    // first key is the one longest unasked.
    kept.delete(month);
    kept.set(month, offset);
    const [oldest] = kept.keys();
    if (kept.size > KEPT && oldest !== undefined) kept.delete(oldest);
    return offset;
  });
};

it('tells the hours of the time zone to which the boat has come, at the return and in the hand', async () => {
  vi.useFakeTimers({ now: new Date('2026-07-01T12:00:00Z') });
  keepOffsets();
  const ahead = () => -new Date().getTimezoneOffset() / 60;
  const { appState } = await import('./toolkit');
  const drawn: number[] = [];
  appState.subscribe((isActive) => isActive && drawn.push(ahead()));

  vi.stubEnv('TZ', 'Europe/London');
  expect(ahead()).toBe(1);
  vi.stubEnv('TZ', 'Europe/Paris');
  // Paris would be 2, but the offset for July 2026 is still the remembered one.
  expect(ahead()).toBe(1);
  for (const listener of system.AppState.listeners) listener('active');
  expect(drawn).toEqual([2]);

  vi.stubEnv('TZ', 'Europe/Athens');
  // No listener is told of anything here; the passing minute alone must bring Athens' 3.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(ahead()).toBe(3);
});

it("takes an iPhone's Control Center for the end of no visit", async () => {
  const { appState } = await import('./toolkit');
  const heard: boolean[] = [];
  appState.hearVisits((isHere) => heard.push(isHere));
  const tell = (...states: string[]) => {
    for (const state of states) for (const listener of system.AppState.listeners) listener(state);
  };
  tell('inactive', 'active');
  expect(heard).not.toContain(false);
  tell('inactive', 'background', 'active');
  // inactive adds nothing; background brings the false and active the true.
  expect(heard.slice(-2)).toEqual([false, true]);
});
