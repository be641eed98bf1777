import type { BrowserContext, Page } from 'playwright-core';

interface Counts {
  /** How often the application has drawn a part of the screen, and how often its store has changed. */
  drawings: number;
  changes: number;
  /** Milliseconds that the application kept the page waiting in one go; the map's renderer doesn't count. */
  stalls: number[];
}
interface Store {
  subscribe(listener: () => void): void;
}
interface Fiber {
  memoizedProps?: { store?: Store };
  child?: Fiber;
  sibling?: Fiber;
}
declare global {
  interface Window {
    counts: Counts;
  }
}

/** Counts in every page that is opened from now on. The drawings are what React tells its developer tools. */
export const countDrawings = (context: BrowserContext) =>
  context.addInitScript(() => {
    const counts: Counts = { drawings: 0, changes: 0, stalls: [] };
    let store: Store | undefined;
    const storeIn = (fiber?: Fiber): Store | undefined =>
      fiber && (fiber.memoizedProps?.store ?? storeIn(fiber.child) ?? storeIn(fiber.sibling));
    Object.assign(window, {
      counts,
      __REACT_DEVTOOLS_GLOBAL_HOOK__: {
        supportsFiber: true,
        renderers: new Map(),
        inject: () => 1,
        onCommitFiberUnmount() {},
        onPostCommitFiberRoot() {},
        onCommitFiberRoot(_id: number, root: { current: Fiber }) {
          counts.drawings += 1;
          if (!store) {
            store = storeIn(root.current);
            store?.subscribe(() => {
              counts.changes += 1;
            });
          }
        },
      },
    });
    const isRenderer = (address: string) => /maplibre|BrowserMapView/.test(address);
    new PerformanceObserver((list) => {
      const scripts = list.getEntries().flatMap((entry) => Reflect.get(entry, 'scripts') ?? []);
      counts.stalls.push(
        ...scripts
          .filter((script) => script.duration > 50 && !isRenderer(script.sourceURL))
          .map(({ duration }) => duration),
      );
    }).observe({ type: 'long-animation-frame' });
  });

/** What happens during something, of all that is counted. */
export const countsDuring = async (page: Page, act: () => Promise<unknown>): Promise<Counts> => {
  const read = () => page.evaluate(() => ({ ...window.counts, stalls: [...window.counts.stalls] }));
  const before = await read();
  await act();
  const after = await read();
  return {
    drawings: after.drawings - before.drawings,
    changes: after.changes - before.changes,
    stalls: after.stalls.slice(before.stalls.length),
  };
};
