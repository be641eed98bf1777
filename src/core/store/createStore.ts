import { type Action, configureStore, Tuple } from '@reduxjs/toolkit';
import createSagaMiddleware, { type Task } from 'redux-saga';
import { middlewareList } from '@/app/store/middlewares';
import { rootReducer } from '@/app/store/rootReducer';
import { mainSaga } from '@/app/tasks/mainSaga';
import type { AppDispatch, AppMiddleware, AppStore, AppThunk } from './types';

/** Runs a function action with the store in its hands. */
const functionActions: AppMiddleware =
  ({ dispatch, getState }) =>
  (next) =>
  (action) =>
    typeof action === 'function' ? action(dispatch, getState) : next(action);

export interface CreatedStore {
  store: AppStore;
  startTasks(): Task;
}

/**
 * The store with its own chain and none of the toolkit's checks, which cost half a second an action with ten
 * thousand places. `afterAction` hears of what is dispatched on the store itself: what function actions,
 * tasks and middlewares dispatch enters further in.
 */
export const createStore = (afterAction: () => void): CreatedStore => {
  const tasks = createSagaMiddleware();
  const inner = configureStore({
    reducer: rootReducer,
    middleware: () => new Tuple(tasks, functionActions, ...middlewareList),
    devTools: false,
  });
  const innerDispatch: AppDispatch = inner.dispatch;
  function dispatch<Result>(thunk: AppThunk<Result>): Result;
  function dispatch<Dispatched extends Action>(action: Dispatched): Dispatched;
  function dispatch(action: Action | AppThunk<unknown>): unknown {
    const result = typeof action === 'function' ? innerDispatch(action) : innerDispatch(action);
    afterAction();
    return result;
  }
  return {
    store: { ...inner, dispatch },
    startTasks: () => tasks.run(mainSaga),
  };
};
