import type { Action } from '@reduxjs/toolkit';
import type { ActionPattern, HintConfiguration } from './hintConfiguration';

type Table = Record<string, HintConfiguration>;

/** Whether everything that the pattern names stands in the value too. */
const matches = (value: unknown, pattern: unknown): boolean => {
  if (typeof pattern !== 'object' || pattern === null) {
    return value === pattern;
  }
  return (
    typeof value === 'object' &&
    value !== null &&
    Object.entries(pattern).every(([key, wanted]) => matches(Reflect.get(value, key), wanted))
  );
};

const matchesAny = (action: Action, patterns: ActionPattern | ActionPattern[] = []) =>
  [patterns].flat().some((pattern) => matches(action, pattern));

export const getHintFromEntryAction = (hints: Table, action: Action): HintConfiguration | undefined =>
  Object.values(hints).find(({ entryAction }) => matchesAny(action, entryAction));

export const getHintFromExitAction = (hints: Table, action: Action): string | undefined =>
  Object.values(hints).find(({ exitAction }) => matchesAny(action, exitAction))?.label;

export const isFoundExitHintSetManually = (key: string, manualHints: string[]) => manualHints.includes(key);
