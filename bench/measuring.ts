export const median = (times: number[]) => times.sort((a, b) => a - b)[Math.floor(times.length / 2)] ?? 0;

export const tell = (what: string, value: string) => console.log(`${what.padEnd(72)} ${value}`);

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
