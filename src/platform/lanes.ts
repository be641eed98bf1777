import type { Device } from './device/device';
import { type OnNews, patiently } from './http/patience';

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

/**
 * Lets files come and go, and fails where a host has fallen silent. An iPhone goes on in the pocket only with what it has by then:
 * it gets all at once, and whoever waits there isn't silent while something comes or goes of others.
 */
export const createCarrier = (device: Pick<Device, 'os'>) => {
  const inLane = createLanes();
  /** How often something has come or gone, by host. */
  const news = new Map<string, number>();

  return <Result>(
    address: string,
    work: (onNews: OnNews) => Promise<Result>,
    signal?: AbortSignal,
  ): Promise<Result> => {
    if (device.os !== 'ios') {
      return inLane(address, () => patiently(work), signal);
    }
    const host = hostIn(address);
    const newsOfHost = () => news.get(host) ?? 0;
    const count = () => news.set(host, newsOfHost() + 1);
    const heard = (onNews: OnNews) =>
      work((isSizeKnown) => {
        count();
        onNews(isSizeKnown);
      }).finally(count);
    return patiently(heard, undefined, newsOfHost);
  };
};
