import { vi } from 'vitest';

/** Milliseconds. */
const STRIDE = 10 * 60_000;

interface Timer {
  due: number;
  /** Milliseconds to the next time. */
  interval?: number | undefined;
  work(): void;
  /** One that may not run at its time waits until it may. */
  mayRun(time: number): boolean;
}

/** Lets Node do what has come meanwhile, and everything that follows from it at once. */
const turn = () => new Promise((resolve) => setImmediate(resolve));

/**
 * The time of a played phone, and of the services that it asks. It passes where a journey lets it, and stands still
 * while anything is being done: seven hours take seconds, and a busy machine changes nothing.
 */
export const createClock = () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const timers = new Map<number, Timer>();
  let lastId = 0;
  const underWay = new Set<Promise<unknown>>();

  /** Lets no time pass before this has been done. */
  const waitFor = <Result>(work: Promise<Result>): Promise<Result> => {
    underWay.add(work);
    const forget = () => underWay.delete(work);
    work.then(forget, forget);
    return work;
  };
  const settle = async () => {
    await turn();
    while (underWay.size > 0) {
      await Promise.race(underWay).catch(() => {});
      await turn();
    }
  };

  const start = (
    work: () => void,
    delay = 0,
    {
      isRepeated = false,
      mayRun = () => true,
    }: { isRepeated?: boolean; mayRun?: (time: number) => boolean } = {},
  ) => {
    const wait = Math.max(Number(delay) || 0, 1);
    lastId += 1;
    timers.set(lastId, { due: Date.now() + wait, interval: isRepeated ? wait : undefined, work, mayRun });
    return lastId;
  };
  const next = () => {
    let soonest: [number, Timer] | undefined;
    for (const entry of timers) {
      const [, { due, mayRun }] = entry;
      if ((!soonest || due < soonest[1].due) && mayRun(Math.max(due, Date.now()))) soonest = entry;
    }
    return soonest;
  };

  const pass = async (milliseconds: number) => {
    const end = Date.now() + milliseconds;
    for (;;) {
      await settle();
      const [id, timer] = next() ?? [];
      if (id === undefined || !timer || timer.due > end) break;
      vi.setSystemTime(Math.max(timer.due, Date.now()));
      if (timer.interval) timer.due = Date.now() + timer.interval;
      else timers.delete(id);
      timer.work();
    }
    vi.setSystemTime(end);
  };

  return {
    waitFor,
    start,
    cancel: (id: number) => timers.delete(id),
    cancelAll: () => timers.clear(),
    pass,
    /** Hours at once: what would come every second comes once in ten minutes. */
    async rush(milliseconds: number) {
      for (let left = milliseconds; left > 0; left -= STRIDE) {
        vi.setSystemTime(Date.now() + Math.min(left, STRIDE));
        await pass(0);
      }
    },
    end: () => vi.useRealTimers(),
  };
};
export type Clock = ReturnType<typeof createClock>;
