/** Phones run five or six transfers at a time with one host, and let all others wait without a word. */
const FEWER = 4;

interface Host {
  busy: number;
  waiting: (() => void)[];
}

const hostIn = (address: string) => /^\w+:\/\/[^/?#]*/.exec(address)?.[0] ?? address;

/** Lets each work begin when its host has a lane for it, in the order in which they come: who waits here isn't taken for silent. */
export const createLanes = (atOnce = FEWER) => {
  const hosts = new Map<string, Host>();

  const enter = (host: Host, signal?: AbortSignal) =>
    new Promise<void>((resolve, reject) => {
      if (host.busy < atOnce) {
        host.busy += 1;
        resolve();
        return;
      }
      host.waiting.push(resolve);
      signal?.addEventListener('abort', () => {
        host.waiting = host.waiting.filter((other) => other !== resolve);
        reject(new Error('It was given up before its turn came'));
      });
    });

  return async <Result>(
    address: string,
    work: () => Promise<Result>,
    signal?: AbortSignal,
  ): Promise<Result> => {
    const host = hosts.get(hostIn(address)) ?? { busy: 0, waiting: [] };
    hosts.set(hostIn(address), host);
    await enter(host, signal);
    try {
      return await work();
    } finally {
      const next = host.waiting.shift();
      if (next) next();
      else host.busy -= 1;
    }
  };
};
