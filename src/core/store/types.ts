import type { Action, Reducer, Store, UnknownAction } from '@reduxjs/toolkit';
import type { RootState } from '@/app/store/slices';

export type { RootState };

/** A function given to the store runs with the store in its hands, and its result goes to the caller. */
export type AppThunk<Result = void> = (dispatch: AppDispatch, getState: () => RootState) => Result;

export interface AppDispatch {
  <Result>(thunk: AppThunk<Result>): Result;
  <Dispatched extends Action>(action: Dispatched): Dispatched;
}

export type AppStore = Omit<Store<RootState, UnknownAction>, 'dispatch'> & { dispatch: AppDispatch };

/** Sees every action below the store's own surface; a function action passes too, until it is run. */
export type AppMiddleware = (
  store: Pick<AppStore, 'dispatch' | 'getState'>,
) => (next: (action: unknown) => unknown) => (action: unknown) => unknown;

export type RootReducer = Reducer<RootState, UnknownAction>;
