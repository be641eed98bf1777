export interface Choice {
  label: string;
  value: string;
}

export type Knob = { label: string } & (
  | { kind: 'text'; value: string }
  | { kind: 'number'; value: number }
  | { kind: 'yesNo'; value: boolean }
  | { kind: 'choice'; value: string; choices: readonly Choice[] }
  | { kind: 'numbers'; value: readonly number[] }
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
      const given = set[label];
      const value = typeof given === 'object' ? given : initial;
      note({ kind: 'numbers', label, value });
      return value;
    },
    read: () => [...read.values()],
  };
};

export type Knobs = Omit<ReturnType<typeof createKnobs>, 'read'>;
