import type { AppStore } from './types';

/**
 * The way to the store for code outside the screens. It imports types alone, so everybody may use it
 * without a circle of imports; `createApplication` fills it.
 */
let current: AppStore | undefined;
const resets = new Set<() => void>();

export const store = (): AppStore => {
  if (!current) {
    throw new Error('The store is used before the application has been created');
  }
  return current;
};

/** Installs the store of a new run, and with it fresh values of everything that lives for one run. */
export const installStore = (created: AppStore) => {
  current = created;
  for (const reset of resets) {
    reset();
  }
};

/**
 * A value outside the store that lives for one run of the application: a module that kept it in a variable
 * would carry it over to the next run that a test starts.
 */
export const perRun = <Value>(create: () => Value): (() => Value) => {
  let value: { of: Value } | undefined;
  resets.add(() => {
    value = undefined;
  });
  return () => {
    value ??= { of: create() };
    return value.of;
  };
};
