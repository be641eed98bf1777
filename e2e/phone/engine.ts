import vm from 'node:vm';
import type { Clock } from './clock';

/** What Node's engine has and a phone's doesn't. */
const NOT_ON_PHONES = `
for (const name of ['PluralRules', 'RelativeTimeFormat', 'ListFormat', 'Locale', 'Segmenter', 'DisplayNames']) {
  delete Intl[name];
}
for (const name of ['WebAssembly', 'SharedArrayBuffer', 'Atomics', 'Iterator']) {
  delete globalThis[name];
}
delete Array.fromAsync;
delete Array.prototype.toSorted;
`;

/** The played native side throws errors of Node's own making. They have to pass for the script's. */
const ONE_KIND_OF_ERROR = `
const { hasInstance } = Symbol;
const isOf = Function.prototype[hasInstance];
Object.defineProperty(Error, hasInstance, {
  value(error) {
    return this === Error ? Object.prototype.toString.call(error) === '[object Error]' : isOf.call(this, error);
  },
});
`;

/** Milliseconds. */
const FRAME = 16;

type Work = (...given: unknown[]) => void;

interface Allowed {
  timers(time: number): boolean;
  /** Nothing is drawn where nobody looks. */
  frames(): boolean;
}

/**
 * An engine that runs one script, as a process of its own would: what it has begun ends with it. What may not run at its
 * time waits until it may.
 */
export const createEngine = (
  script: string,
  clock: Clock,
  allowed: Allowed,
  onError: (error: unknown) => void,
) => {
  let hasEnded = false;
  const attempt = (work: Work, ...given: unknown[]) => {
    if (hasEnded) return;
    try {
      work(...given);
    } catch (error) {
      onError(error);
    }
  };
  const start =
    (isRepeated: boolean) =>
    (work: Work, delay?: number, ...given: unknown[]) =>
      clock.start(() => attempt(work, ...given), delay, {
        isRepeated,
        mayRun: allowed.timers,
      });
  const soon = (work: Work) => {
    clock.waitFor(
      new Promise<void>((resolve) => {
        setImmediate(() => {
          attempt(work);
          resolve();
        });
      }),
    );
  };
  const lines = script.split('\n');

  const global = vm.createContext({
    HermesInternal: { hasPromise: () => true, useEngineQueue: () => true },
    setTimeout: start(false),
    setInterval: start(true),
    requestAnimationFrame: (work: Work) =>
      clock.start(() => attempt(work, Date.now()), FRAME, { mayRun: allowed.frames }),
    clearTimeout: clock.cancel,
    clearInterval: clock.cancel,
    cancelAnimationFrame: clock.cancel,
    Date,
    queueMicrotask,
    TextEncoder,
    atob,
    btoa,
  });
  global.global = global;
  vm.runInContext(`{${NOT_ON_PHONES}${ONE_KIND_OF_ERROR}}`, global);

  return {
    global,
    soon,
    run: () => vm.runInContext(script, global, { filename: 'script.js' }),
    end() {
      hasEnded = true;
    },
    /** Whether the script can't do without the member that it reads: it calls it, or throws where it is missing. */
    isInNeed() {
      const [, line, column] = /\bscript\.js:(\d+):(\d+)/.exec(new Error().stack ?? '') ?? [];
      const [reading = '', next = ''] = lines.slice(Number(line) - 1, Number(line) + 1);
      return /^\w+(\)?\(|\) \{\s*throw\b)/.test(reading.slice(Number(column) - 1) + next);
    },
  };
};
