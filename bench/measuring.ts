import { type Profiler, Session } from 'node:inspector/promises';
import type { Page } from 'playwright-core';

export const median = (times: number[]) => times.sort((a, b) => a - b)[Math.floor(times.length / 2)] ?? 0;

export const tell = (what: string, value: string) => console.log(`${what.padEnd(72)} ${value}`);

/** Where a boat is that has sailed for so many seconds. */
export const positionUnderWay = (second: number, time: number) => ({
  longitude: 10 + second * 0.00003,
  latitude: 59 + second * 0.00001,
  accuracy: 4,
  altitude: 0,
  heading: 71,
  speed: 3.1,
  time,
});

const processorTime = () => {
  const { user, system } = process.cpuUsage();
  return (user + system) / 1000;
};

/** Milliseconds of the processor that a piece of work costs. The clock would measure what else the machine does. */
export const costOf = async (work: () => unknown): Promise<number> => {
  const begun = processorTime();
  await work();
  return processorTime() - begun;
};

/** The same of its longest piece, after which something else has its turn. */
export const longestPieceOf = async (work: () => Promise<unknown>): Promise<number> => {
  let longest = 0;
  let last = processorTime();
  const look = () => {
    const now = processorTime();
    longest = Math.max(longest, now - last);
    last = now;
  };
  const timer = setInterval(look, 1);
  await work();
  clearInterval(timer);
  look();
  return longest;
};

/** Milliseconds for which a page's thread works while something happens. What else the machine does isn't in them. */
export const workOf = async (page: Page, act: () => Promise<unknown>) => {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Performance.enable', { timeDomain: 'threadTicks' });
  const worked = async () => {
    const { metrics } = await devTools.send('Performance.getMetrics');
    return 1000 * (metrics.find(({ name }) => name === 'TaskDuration')?.value ?? Number.NaN);
  };
  const before = await worked();
  await act();
  const work = (await worked()) - before;
  await devTools.detach();
  return work;
};

/** Milliseconds. */
const REST = 2000;
/** It draws as many frames as the machine is able to. */
const CHART = /BrowserMapView/;

/** In thousands. */
const sumOf = (scripts: readonly Pick<Profiler.ScriptCoverage, 'functions'>[]) => {
  const calls = scripts.flatMap(({ functions }) => functions.map(({ ranges }) => ranges[0]?.count ?? 0));
  return calls.reduce((sum, count) => sum + count, 0) / 1000;
};

/** How often functions run for a piece of work in this process, in thousands: the same on every machine. */
export const callsOf = async (work: () => unknown): Promise<number> => {
  const session = new Session();
  session.connect();
  await session.post('Profiler.enable');
  await session.post('Profiler.startPreciseCoverage', { callCount: true, detailed: false });
  await work();
  const { result } = await session.post('Profiler.takePreciseCoverage');
  session.disconnect();
  return sumOf(result.filter(({ url }) => !url.includes('/vitest/')));
};

/**
 * Counts how often functions of our own code and its packages run in a page: the same on every machine, whatever else it
 * does. What the chart's renderer does isn't in it.
 */
export const countCalls = async (page: Page) => {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Profiler.enable');
  await devTools.send('Profiler.startPreciseCoverage', { callCount: true, detailed: false });
  /** In thousands, since it was asked last. */
  return async () => {
    const { result } = await devTools.send('Profiler.takePreciseCoverage');
    return sumOf(result.filter(({ url }) => url.endsWith('.js') && !CHART.test(url)));
  };
};

/** The same until the page is at rest. */
export const countToRest = async (page: Page, count: () => Promise<number>) => {
  let calls = 0;
  let latest: number;
  do {
    await page.waitForTimeout(REST);
    latest = await count();
    calls += latest;
  } while (latest > 0);
  return calls;
};
