import { laidOver } from '@/core/persistence/laidOver';

interface Choice {
  label: string;
  value: string;
}

export type Knob = { label: string } & (
  | { kind: 'text'; value: string }
  | { kind: 'number'; value: number }
  | { kind: 'yesNo'; value: boolean }
  | { kind: 'choice'; value: string; choices: readonly Choice[] }
  | { kind: 'numbers'; value: readonly number[] }
  | { kind: 'object'; value: object }
);

/** What the developer has set, by the labels of the knobs. */
export type KnobValues = Readonly<Record<string, Knob['value']>>;

/**
 * The knobs of a story, read while it is drawn: each by its label, with what it says until somebody turns it.
 * One that is read more than once is one knob.
 */
export const createKnobs = (set: KnobValues) => {
  const read = new Map<string, Knob>();
  const note = (knob: Knob) => {
    if (!read.has(knob.label)) read.set(knob.label, knob);
  };
  return {
    text(label: string, initial: string) {
      const given = set[label];
      const value = typeof given === 'string' ? given : initial;
      note({ kind: 'text', label, value });
      return value;
    },
    number(label: string, initial: number) {
      const given = set[label];
      const value = typeof given === 'number' ? given : initial;
      note({ kind: 'number', label, value });
      return value;
    },
    yesNo(label: string, initial: boolean) {
      const given = set[label];
      const value = typeof given === 'boolean' ? given : initial;
      note({ kind: 'yesNo', label, value });
      return value;
    },
    /** From a list, or from a table whose keys label the values. */
    choice<Value extends string>(
      label: string,
      options: readonly Value[] | Readonly<Record<string, Value>>,
      initial: Value,
    ) {
      const entries: [string, Value][] = Array.isArray(options)
        ? options.map((value) => [value, value])
        : Object.entries(options);
      const [, value] = entries.find(([, option]) => option === set[label]) ?? ['', initial];
      note({
        kind: 'choice',
        label,
        value,
        choices: entries.map(([name, option]) => ({ label: name, value: option })),
      });
      return value;
    },
    numbers(label: string, initial: readonly number[]) {
      const value = laidOver(initial, set[label]);
      note({ kind: 'numbers', label, value });
      return value;
    },
    /** Each of its fields keeps its kind, whatever the developer writes. */
    object<Value extends object>(label: string, initial: Value) {
      const value = laidOver(initial, set[label]);
      note({ kind: 'object', label, value });
      return value;
    },
    /** As many as the developer likes. What one of them lacks, it has of the first. */
    list<Item extends object>(label: string, initial: readonly [Item, ...Item[]]): readonly Item[] {
      const given = set[label];
      const value = Array.isArray(given) ? given.map((item) => laidOver(initial[0], item)) : initial;
      note({ kind: 'object', label, value });
      return value;
    },
    read: () => [...read.values()],
  };
};

export type Knobs = Omit<ReturnType<typeof createKnobs>, 'read'>;
