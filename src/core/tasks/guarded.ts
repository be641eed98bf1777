import type { ActionMatchingPattern, ActionPattern } from '@redux-saga/types';
import type { TakeableChannel } from 'redux-saga';
import * as effects from 'typed-redux-saga';
import { dispatchCatchError } from '../telemetry/reports';

/** An error that a worker lets escape would end every task of the application. */
export const guarded = <Given extends unknown[]>(worker: (...given: Given) => unknown) =>
  function* (...given: Given) {
    try {
      yield* effects.call(worker, ...given);
    } catch (error) {
      dispatchCatchError(error);
    }
  };

export const takeEvery = <Pattern extends ActionPattern>(
  pattern: Pattern,
  worker: (action: ActionMatchingPattern<Pattern>) => unknown,
) => effects.takeEvery(pattern, guarded(worker));

export const takeLatest = <Pattern extends ActionPattern>(
  pattern: Pattern,
  worker: (action: ActionMatchingPattern<Pattern>) => unknown,
) => effects.takeLatest(pattern, guarded(worker));

/** Hears a channel as `takeEvery` hears actions. */
export const takeEach = <Item>(channel: TakeableChannel<Item>, worker: (item: Item) => unknown) =>
  effects.takeEvery(channel, guarded(worker));
