import type { Action } from '@reduxjs/toolkit';
import { actionChannel, call, delay, fork, take } from 'typed-redux-saga';
import { guarded } from './guarded';

/** Waits after one failure after another, in milliseconds. Make a new one after a success. */
export function* retryTimeoutGenerator(): Generator<number, never, void> {
  yield 1000;
  yield 5000;
  yield 15_000;
  yield 30_000;
  while (true) {
    yield 60_000;
  }
}

/** Repeats an operation until its result is as wanted, or the attempts are used up. */
export function* pollingGenerator<Result>(
  operation: () => Promise<Result>,
  isWanted: (result: Result) => boolean,
  milliseconds: number,
  attempts: number,
) {
  for (let left = attempts; ; left -= 1) {
    const isDone: boolean = yield* call(async () => isWanted(await operation()));
    if (left < 1 || isDone) {
      return;
    }
    yield* delay(milliseconds);
  }
}

type Matcher<Matched extends Action> = (action: Action) => action is Matched;

/** Answers the first action that matches, and hears of no other until that is done. */
export function* takeEarliest<Matched extends Action, Extra extends unknown[]>(
  match: Matcher<Matched>,
  worker: (...args: [...Extra, Matched]) => Generator,
  ...extra: Extra
) {
  return yield* fork(function* earliest() {
    while (true) {
      const action = yield* take(match);
      yield* call(guarded(worker), ...extra, action);
    }
  });
}

/** Gives the payload of one action to the worker, be it there already or still to come, and ends. */
export function* takeOneAtMost<Matched extends Action & { payload: unknown }>(
  match: Matcher<Matched>,
  worker: (payload: Matched['payload']) => Generator,
) {
  const channel = yield* actionChannel<Matched>(match);
  const action = yield* take(channel);
  yield* call(guarded(worker), action.payload);
  channel.close();
}
