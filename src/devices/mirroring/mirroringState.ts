import { createAction, createReducer } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';

/** A unit's screen is shown on this phone. */
interface MirroringState {
  /** Made anew for each time. */
  sessionId?: string;
}

const MfdMirroringActionTypes = {
  START_MIRRORING: 'MFD_MIRRORING/START_MIRRORING',
  STOP_MIRRORING: 'MFD_MIRRORING/STOP_MIRRORING',
} as const;
const ZorvikMirroringActionTypes = {
  START_MIRRORING: 'ZORVIK_MIRRORING/START_MIRRORING',
  STOP_MIRRORING: 'ZORVIK_MIRRORING/STOP_MIRRORING',
} as const;

const initialState: MirroringState = {};

const sessionOf = (types: { START_MIRRORING: string; STOP_MIRRORING: string }) => {
  const withId = (sessionId?: string) => ({ payload: { sessionId } });
  const started = createAction(types.START_MIRRORING, withId);
  const stopped = createAction(types.STOP_MIRRORING, withId);
  const reducer = createReducer(initialState, (builder) => {
    builder.addCase(started, (_state, { payload }) => payload).addCase(stopped, () => initialState);
  });
  return { started, stopped, reducer };
};

/** Of a chartplotter of the operating-system family. */
export const mfdMirroringSession = sessionOf(MfdMirroringActionTypes);
/** Of one of the newer platform. */
export const zorvikMirroringSession = sessionOf(ZorvikMirroringActionTypes);

export const getMfdMirroringSessionID = (state: RootState) => state.mfdMirroring.sessionId;
export const getZorvikMirroringSessionID = (state: RootState) => state.zorvikMirroring.sessionId;
