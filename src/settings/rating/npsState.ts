import { createAction, createReducer } from '@reduxjs/toolkit';
import { laidOver } from '@/core/persistence/laidOver';
import { restored } from '@/core/persistence/restoreAction';
import type { RootState } from '@/core/store/types';

export const NPS_GENERAL = 'nps_general';

/** A survey, and when it may be offered. */
export interface SurveyDefinition {
  mainIdentifier: string;
  launchCondition: {
    /** Least number of starts of the application. */
    sessionCount: number;
    haveCreatedContent: boolean;
    /** The chance drawn at this start has to be above it. */
    launchThreshold: number;
  };
}

export const NPSConfiguration: Record<string, SurveyDefinition> = {
  [NPS_GENERAL]: {
    mainIdentifier: NPS_GENERAL,
    launchCondition: { sessionCount: 5, haveCreatedContent: true, launchThreshold: 0.85 },
  },
};

export const NpsActionTypes = {
  OPEN_NPS_DIALOG: 'NPS/OPEN_NPS_DIALOG',
  CLOSE_NPS_DIALOG: 'NPS/CLOSE_NPS_DIALOG',
  SET_NPS: 'NPS/SET_NPS',
  SET_NPS_SCORE: 'NPS/SET_NPS_SCORE',
  RESET_NPS: 'NPS/RESET_NPS',
  SET_NPS_LAUNCH_CHANCE: 'NPS/SET_NPS_LAUNCH_CHANCE',
} as const;
const types = NpsActionTypes;

export const openNPSDialog = createAction(types.OPEN_NPS_DIALOG);
export const closeNPSDialog = createAction(types.CLOSE_NPS_DIALOG);
export const setNPS = createAction(types.SET_NPS, (NPS: SurveyDefinition) => ({ payload: { NPS } }));
export const setNPSScore = createAction(types.SET_NPS_SCORE, (score: number) => ({ payload: { score } }));
export const resetNPS = createAction(types.RESET_NPS);
export const setNPSLaunchChance = createAction(types.SET_NPS_LAUNCH_CHANCE, (launchChance: number) => ({
  payload: { launchChance },
}));

interface NpsState {
  isDialogOpen: boolean;
  /** The survey shown last, with its score from 1 to 5 once there is one. */
  currentNPS: Partial<SurveyDefinition> & { score?: number };
  /** Whether each survey has been shown. */
  NPSIdentifiers: Record<string, boolean>;
  /** From 0 to 1, drawn at each start. */
  launchChance: number;
}

const initialState: NpsState = {
  isDialogOpen: false,
  currentNPS: {},
  NPSIdentifiers: { [NPS_GENERAL]: false },
  launchChance: 0,
};

export const npsReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(openNPSDialog, (state) => {
      state.isDialogOpen = true;
    })
    .addCase(closeNPSDialog, (state) => {
      state.isDialogOpen = false;
    })
    .addCase(setNPS, (state, { payload: { NPS } }) => {
      state.currentNPS = NPS;
      state.NPSIdentifiers[NPS.mainIdentifier] = true;
    })
    .addCase(setNPSScore, (state, { payload }) => {
      state.currentNPS.score = payload.score;
    })
    .addCase(resetNPS, () => initialState)
    // One that was open when the application ended has been shown.
    .addCase(restored, (state, { payload }) => ({
      ...laidOver(state, payload.nps),
      isDialogOpen: false,
    }))
    .addCase(setNPSLaunchChance, (state, { payload }) => {
      state.launchChance = payload.launchChance;
    });
});

export const getIsNPSDialogOpen = (state: RootState) => state.nps.isDialogOpen;
export const getCurrentNPS = (state: RootState) => state.nps.currentNPS;
export const getNPSIdentifiersStatus = (state: RootState) => state.nps.NPSIdentifiers;
export const getNPSLaunchChance = (state: RootState) => state.nps.launchChance;
