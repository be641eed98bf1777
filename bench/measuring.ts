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

/** Milliseconds that a page needs for a fixed piece of plain work: what its machine is able to do just now. */
export const paceOf = (page: Page) =>
  page.evaluate(() => {
    const times = Array.from({ length: 15 }, () => {
      const begun = performance.now();
      const places = Array.from({ length: 20_000 }, (_, index) => ({
        title: `Cove ${index}`,
        order: (index * 7919) % 20_011,
      }));
      JSON.parse(JSON.stringify(places.sort((one, other) => one.order - other.order)));
      return performance.now() - begun;
    });
    return times.sort((one, other) => one - other)[7] ?? Number.NaN;
  });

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
