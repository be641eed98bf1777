import type { Installed, NativeFunctions, NativeModule, NativeModules } from './installed';

type Members = Record<string, unknown>;
/** What a played phone answers: by module, its functions, constants and classes. */
export type Answers = Record<string, Members>;

type Listener = (...values: unknown[]) => void;

/** The base of everything that Expo's native side hands out. */
export class EventEmitter {
  private readonly listeners = new Map<Listener, string>();

  addListener(event: string, listener: Listener) {
    this.listeners.set(listener, event);
    return { remove: () => this.listeners.delete(listener) };
  }
  removeAllListeners() {
    this.listeners.clear();
  }
  emit(event: string, ...values: unknown[]) {
    for (const [listener, heard] of this.listeners) {
      if (heard === event) {
        listener(...values);
      }
    }
  }
}
export class SharedObject extends EventEmitter {
  release() {}
}

const call = (answer: unknown, given: unknown[]): unknown =>
  typeof answer === 'function' ? answer(...given) : undefined;

/** Exactly the functions that the native side has. Those that the phone has no answer for do nothing. */
const offer = (functions: NativeFunctions, answers: Members = {}): Members => {
  const ways = {
    'at once':
      (name: string) =>
      (...given: unknown[]) =>
        call(answers[name], given),
    promise:
      (name: string) =>
      async (...given: unknown[]) =>
        call(answers[name], given),
    events: () => () => ({ remove: () => {} }),
  };
  return Object.fromEntries([...functions].map(([name, way]) => [name, ways[way](name)]));
};

const constants = (answers: Members = {}) =>
  Object.fromEntries(Object.entries(answers).filter(([, value]) => typeof value !== 'function'));

/** What the phone plays of a class comes first; the rest does nothing. */
const offerClass = (functions: NativeFunctions, played: unknown) => {
  const Offered = typeof played === 'function' ? played : class extends SharedObject {};
  const others = Object.entries(offer(functions)).filter(([name]) => !(name in Offered.prototype));
  Object.assign(Offered.prototype, Object.fromEntries(others));
  return Offered;
};

export interface NativeSide {
  /** Answers nothing for a module that no installed package has. */
  expoModule(name: string): EventEmitter | undefined;
  reactModule(name: string): object | null;
}

/** `onMissing` hears of functions that the script needs and that no installed package has. */
export const createNativeSide = (
  installed: Installed,
  answers: Answers,
  isInNeed: () => boolean,
  onMissing: (name: string) => void,
): NativeSide => {
  const watched = <Members extends object>(moduleName: string, members: Members) =>
    new Proxy(members, {
      get(target, name) {
        if (typeof name === 'string' && !(name in target) && isInNeed()) {
          onMissing(`${moduleName}.${name}`);
        }
        return Reflect.get(target, name);
      },
    });

  const makeExpoModule = (name: string, { functions, classes }: NativeModule) => {
    const given = answers[name];
    const offered = [...classes].map(([key, members]) => [key, offerClass(members, given?.[key])]);
    const members = { ...constants(given), ...offer(functions, given), ...Object.fromEntries(offered) };
    return watched(name, Object.assign(new EventEmitter(), members));
  };
  const makeReactModule = (name: string, { functions }: NativeModule) => {
    const given = answers[name];
    const members = offer(functions, given);
    return watched(name, { ...members, getConstants: () => constants(given) });
  };

  const keep = <Made>(modules: NativeModules, make: (name: string, module: NativeModule) => Made) => {
    const made = new Map<string, Made>();
    return (name: string) => {
      const module = modules.get(name);
      if (module && !made.has(name)) {
        made.set(name, make(name, module));
      }
      return made.get(name);
    };
  };
  const reactModule = keep(installed.react, makeReactModule);
  return {
    expoModule: keep(installed.expo, makeExpoModule),
    reactModule: (name) => reactModule(name) ?? null,
  };
};
