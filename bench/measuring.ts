export const median = (times: number[]) => times.sort((a, b) => a - b)[Math.floor(times.length / 2)] ?? 0;

export const tell = (what: string, value: string) => console.log(`${what.padEnd(72)} ${value}`);
