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

/** How a browser's own record names what runs scripts. */
const SCRIPTS = ['EvaluateScript', 'EventDispatch', 'FunctionCall', 'RunMicrotasks'];

/** The same for the longest piece of its scripts: while that goes on, no hand is felt. */
export const longestScriptOf = async (page: Page, act: () => Promise<unknown>) => {
  const browser = page.context().browser();
  await browser?.startTracing(page, { categories: ['devtools.timeline'] });
  await act();
  const trace = String(await browser?.stopTracing());
  const { traceEvents }: { traceEvents: { name: string; tdur?: number }[] } = JSON.parse(trace);
  const scripts = traceEvents.filter(({ name }) => SCRIPTS.includes(name));
  return Math.max(...scripts.map(({ tdur = 0 }) => tdur)) / 1000;
};

const PIECES = 30;

/** Milliseconds of work that a page needs for a fixed plain piece: what its machine is able to do just now. */
export const paceOf = async (page: Page) => {
  const work = await workOf(page, () =>
    page.evaluate((pieces) => {
      for (let piece = 0; piece < pieces; piece += 1) {
        const places = Array.from({ length: 20_000 }, (_, index) => ({
          title: `Cove ${index}`,
          order: (index * 7919) % 20_011,
        }));
        JSON.parse(JSON.stringify(places.sort((one, other) => one.order - other.order)));
      }
    }, PIECES),
  );
  return work / PIECES;
};

/** How a browser is measured: as fast as this machine, and nearer to a phone. */
export const SPEEDS: [name: string, slower: number][] = [
  ['at full speed', 1],
  ["at a fourth of the processor's speed", 4],
];

/** Takes this share of the processor's time from a page, from now on. */
export const slowDown = async (page: Page, rate: number) => {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate });
  return devTools;
};
