import type { Action, Reducer } from '@reduxjs/toolkit';
import type { Commit, Rollback } from '../outbox/queuedChange';

interface Kind<Known extends Action> {
  type: string;
  match: (action: Action) => action is Known;
}

export type Cases<State> = <Known extends Action>(
  kind: Kind<Known>,
  reduce: (state: State, action: Known) => State,
) => void;

/**
 * A reducer of plain functions, for slices with thousands of records. Immer would visit every record of a list
 * that is filtered, and freeze every point of every track at the first change after a start.
 */
export const createListReducer = <State>(
  initialState: State,
  describe: (on: Cases<State>) => void,
): Reducer<State> => {
  const reducers = new Map<string, (state: State, action: Action) => State>();
  describe(({ type, match }, reduce) => {
    reducers.set(type, (state, action) => (match(action) ? reduce(state, action) : state));
  });
  return (state = initialState, action) => reducers.get(action.type)?.(state, action) ?? state;
};

const ofType = <Known extends Action>(type: string): Kind<Known> => ({
  type,
  match: (action): action is Known => action.type === type,
});

/** The end of a queued change: the payload is the cloud's answer, and `meta` keeps what the change put there. */
export const answered = <Answer, Meta = object>(type: string) =>
  ofType<Commit<Answer> & { meta?: Partial<Meta> }>(type);

/** Its end when it was refused: `meta` has what was there before. */
export const refused = <Earlier>(type: string) => ofType<Rollback<Earlier>>(type);

/** An action that reports an error, whoever made it. */
export const failed = (type: string) => ofType<Action & { payload?: { error?: unknown } }>(type);
