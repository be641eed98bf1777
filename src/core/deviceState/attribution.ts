import { createAction, createReducer } from '@reduxjs/toolkit';

/** A data source whose credit was shown; each is reported once in a run. */
export const ADD_SOURCE = 'ATTRIBUTION/ADD_SOURCE';
export const addSource = createAction(ADD_SOURCE, (source: string) => ({ payload: { source } }));

const initialState: { sessionAttributions: string[] } = { sessionAttributions: [] };

export const attributionReducer = createReducer(initialState, (builder) => {
  builder.addCase(addSource, (state, { payload }) => {
    state.sessionAttributions = [...state.sessionAttributions, payload.source];
  });
});
