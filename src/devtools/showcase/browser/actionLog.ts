interface LoggedCall {
  number: number;
  text: string;
}

export type ActionLogger = (name: string) => (...values: unknown[]) => void;

/** As many as one scrolls back through. */
const MOST = 100;

const describe = (value: unknown) =>
  // An event holds half the page. That it came is all there is to say.
  typeof value === 'object' && value !== null && 'nativeEvent' in value ? 'event' : JSON.stringify(value);

/** The calls of a story's actions, the latest first. */
export const createActionLog = () => {
  let calls: readonly LoggedCall[] = [];
  const listeners = new Set<() => void>();
  const change = (next: readonly LoggedCall[]) => {
    calls = next;
    for (const listener of listeners) listener();
  };
  const action: ActionLogger =
    (name) =>
    (...values) => {
      const text = `${name}(${values.map(describe).join(', ')})`;
      change([{ number: (calls[0]?.number ?? 0) + 1, text }, ...calls].slice(0, MOST));
    };
  return {
    action,
    calls: () => calls,
    clear: () => change([]),
    subscribe: (listener: () => void) => {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
  };
};

export type ActionLog = ReturnType<typeof createActionLog>;
