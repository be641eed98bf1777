import { createAction, createReducer } from '@reduxjs/toolkit';
import type { NetworkReport } from '@/platform';
import type { RootState } from '../store/types';

export const SET_CONNECTION = 'CONNECTIVITY/SET_CONNECTION';
export const setConnection = createAction<Partial<NetworkReport>, typeof SET_CONNECTION>(SET_CONNECTION);

type ConnectivityState = Omit<NetworkReport, 'isConnectionExpensive'> & {
  /** Absent until the first report. */
  isConnectionExpensive?: boolean;
};
const initialState: ConnectivityState = { isInternetReachable: false, isConnected: false, type: 'none' };

export const connectivityReducer = createReducer(initialState, (builder) => {
  builder.addCase(setConnection, (state, { payload }) => ({ ...state, ...payload }));
});

export const getConnectivity = (state: RootState) => state.connectivity;
export const getIsInternetReachable = (state: RootState) => state.connectivity.isInternetReachable;

/** Whether the outbox may send: stricter than the reports, since it also learns from requests that fail. */
export const getIsOnline = (state: RootState) => state.offline.online;
