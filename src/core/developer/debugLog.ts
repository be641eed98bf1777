import { createAction, createReducer } from '@reduxjs/toolkit';
import { devLog } from '../liveLog/developmentLog';
import { logoutSuccess } from '../session/authActions';
import { store } from '../store/holder';

export const DEBUG_ACTION_TYPES = {
  ADD_LOG: 'DEBUGGING/ADD_LOG',
  CLEAR_LOGS: 'DEBUGGING/CLEAR_LOGS',
} as const;

export const addLog = createAction(DEBUG_ACTION_TYPES.ADD_LOG, (log: unknown) => ({ payload: { log } }));
export const clearLogs = createAction(DEBUG_ACTION_TYPES.CLEAR_LOGS);

/** The steps of device tasks, the oldest first, until the user signs out or the application ends. */
interface DebugState {
  logs: readonly unknown[];
}
const initialState: DebugState = { logs: [] };

export const debugReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(addLog, (state, { payload }) => ({ logs: [...state.logs, payload.log] }))
    .addCase(clearLogs, () => initialState)
    .addCase(logoutSuccess, () => initialState);
});

/** Writes into that log, from screens and tasks alike. What stands there goes out with the shared state. */
export const writeLog = (message: unknown) => {
  store().dispatch(addLog(message));
  devLog(message);
};
