import type { AppThunk } from '@/core/store/types';
import { segmentTrack } from '@/core/telemetry/reports';
import { closeNPSDialog, getCurrentNPS, setNPSScore } from './npsState';

/** Tells the makers what the user thinks. */
export const sendSubmission =
  (feedback?: string): AppThunk =>
  (_dispatch, getState) => {
    const { mainIdentifier, score } = getCurrentNPS(getState());
    segmentTrack('NPS succeeded', {
      analyticsValue: { mainIdentifier, score, ...(feedback && { feedback }) },
    });
  };

/** The user's choice in the survey. What follows it, a comment or the store's own rating, isn't built yet. */
export const setNPSScoreValue =
  (score: number): AppThunk =>
  (dispatch) => {
    dispatch(setNPSScore(score));
    dispatch(sendSubmission());
    dispatch(closeNPSDialog());
  };
