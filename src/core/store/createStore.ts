import { configureStore, Tuple } from '@reduxjs/toolkit';
import createSagaMiddleware, { type Task } from 'redux-saga';
import type { AppMiddleware, AppStore, RootReducer } from './types';

/** Runs a function action with the store in its hands. */
const functionActions: AppMiddleware =
  ({ dispatch, getState }) =>
  (next) =>
  (action) =>
    typeof action === 'function' ? action(dispatch, getState) : next(action);

/** What the application is made of, as `app` has put it together. */
interface StoreParts {
  reducer: RootReducer;
  /** Every action passes them in this order. */
  middlewares: AppMiddleware[];
  /** Starts all that goes on beside the screens. */
  mainTask: () => Generator;
}

interface CreatedStore {
  store: AppStore;
  startTasks(): Task;
}

/**
 * The store with its own chain and none of the toolkit's checks, which cost half a second an action with ten
 * thousand places.
 */
export const createStore = ({ reducer, middlewares, mainTask }: StoreParts): CreatedStore => {
  const tasks = createSagaMiddleware();
  const store: AppStore = configureStore({
    reducer,
    middleware: () => new Tuple(tasks, functionActions, ...middlewares),
    devTools: false,
  });
  return { store, startTasks: () => tasks.run(mainTask) };
};
