import { createAction, createReducer } from '@reduxjs/toolkit';
import { ANALYTICS_NAMES } from '../config';
import type { AppThunk, RootState } from '../store/types';
import { analyticsEvent } from '../telemetry/reports';

/** Whose data the chart has shown; each is reported once in a run. */
export const ADD_SOURCE = 'ATTRIBUTION/ADD_SOURCE';
export const addSource = createAction(ADD_SOURCE, (source: string) => ({ payload: { source } }));

const initialState: { sessionAttributions: string[] } = { sessionAttributions: [] };

export const attributionReducer = createReducer(initialState, (builder) => {
  builder.addCase(addSource, (state, { payload }) => {
    state.sessionAttributions = [...state.sessionAttributions, payload.source];
  });
});

export const getSessionAttributions = (state: RootState) => state.attribution.sessionAttributions;

/** Reports whose data the chart shows, by the code of who has made them. */
export const logAttribution =
  (source: string): AppThunk =>
  (dispatch, getState) => {
    if (!getSessionAttributions(getState()).includes(source)) {
      dispatch(addSource(source));
      analyticsEvent(ANALYTICS_NAMES.EVENTS.SOURCE_ATTRIBUTION, source);
    }
  };
