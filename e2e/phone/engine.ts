import vm from 'node:vm';

/** What Node's engine has and a phone's doesn't. */
const NOT_ON_PHONES = `
for (const name of ['PluralRules', 'RelativeTimeFormat', 'ListFormat', 'Locale', 'Segmenter', 'DisplayNames']) {
  delete Intl[name];
}
for (const name of ['WebAssembly', 'SharedArrayBuffer', 'Atomics', 'Iterator']) {
  delete globalThis[name];
}
delete Array.fromAsync;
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

type Work = (...given: unknown[]) => void;

/** An engine that runs one script, as a process of its own would: what it has begun ends with it. */
export const createEngine = (script: string, onError: (error: unknown) => void) => {
  const timers = new Set<NodeJS.Timeout>();
  let hasEnded = false;
  const start =
    (set: typeof setTimeout | typeof setInterval) =>
    (work: Work, delay?: number, ...given: unknown[]) => {
      const attempt = () => {
        try {
          work(...given);
        } catch (error) {
          onError(error);
        }
      };
      const timer = set(attempt, delay);
      timers.add(timer);
      if (hasEnded) {
        clearTimeout(timer);
      }
      return timer;
    };
  const startTimeout = start(setTimeout);
  const soon = (work: Work) => startTimeout(work, 0);
  const lines = script.split('\n');

  const global = vm.createContext({
    HermesInternal: { hasPromise: () => true, useEngineQueue: () => true },
    setTimeout: startTimeout,
    setInterval: start(setInterval),
    setImmediate: soon,
    requestAnimationFrame: (work: Work) => startTimeout(() => work(performance.now()), 16),
    clearTimeout,
    clearInterval,
    clearImmediate: clearTimeout,
    cancelAnimationFrame: clearTimeout,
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
      timers.forEach(clearTimeout);
    },
    /** Whether the script can't do without the member that it reads: it calls it, or throws where it is missing. */
    isInNeed() {
      const [, line, column] = /\bscript\.js:(\d+):(\d+)/.exec(new Error().stack ?? '') ?? [];
      const [reading = '', next = ''] = lines.slice(Number(line) - 1, Number(line) + 1);
      return /^\w+(\)?\(|\) \{\s*throw\b)/.test(reading.slice(Number(column) - 1) + next);
    },
  };
};
