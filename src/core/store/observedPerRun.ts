import { useSyncExternalStore } from 'react';
import { perRun } from './holder';

/** A value that lives for one run beside the store, where screens can follow it: it changes often, or means nothing later. */
export const observedPerRun = <Value>(initial: Value) => {
  const kept = perRun(() => ({ value: initial, listeners: new Set<() => void>() }));
  const get = () => kept().value;
  const subscribe = (listener: () => void) => {
    const { listeners } = kept();
    listeners.add(listener);
    return () => {
      listeners.delete(listener);
    };
  };
  return {
    get,
    set(value: Value) {
      kept().value = value;
      for (const listener of [...kept().listeners]) listener();
    },
    subscribe,
    useValue: () => useSyncExternalStore(subscribe, get, get),
  };
};
