import { type Action, isAction } from '@reduxjs/toolkit';
import type { AppMiddleware } from '@/core/store/types';
import { type ActionPattern, getHintConfiguration, type HintConfiguration } from './hintConfiguration';
import { manuallySetHints } from './hintKeys';
import { setVisibleHintInCurrentSession } from './hintsState';
import { setHintViewed } from './seenHints';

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

/** Shows a hint when its moment comes, and ticks off what the user has found. */
export const hintsMiddleware: AppMiddleware = (store) => (next) => (action) => {
  const result = next(action);
  if (!isAction(action)) {
    return result;
  }
  // Read once: the dispatches below come through here again and change it.
  const { hints, visibleHint, isHintViewedInCurrentSession, isHintTriggeredManually } =
    store.getState().hints;
  const view = (key: string | undefined) =>
    store.dispatch(setHintViewed(key, key !== undefined && hints[key] === false));

  const found = getHintFromExitAction(getHintConfiguration(), action);
  if (found && !isHintTriggeredManually) {
    view(found);
  }
  if (found && isFoundExitHintSetManually(found, manuallySetHints)) {
    view(visibleHint);
  }

  const entered = isHintViewedInCurrentSession
    ? undefined
    : getHintFromEntryAction(getHintConfiguration(), action);
  if (entered && hints[entered.label] === false) {
    store.dispatch(setVisibleHintInCurrentSession(entered.label));
  }
  return result;
};
