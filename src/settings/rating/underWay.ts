import { getIsRecordingEnabled } from '@/content/tracks/recording/recordingSelectors';
import type { RootState } from '@/core/store/types';
import { getAnchoringAlarmIsEnabled } from '@/features/anchoring/anchoringState';

/** Whoever sails, or sleeps at anchor, has better things to do than to tell us how they like the application. */
export const isUnderWay = (state: RootState) =>
  getAnchoringAlarmIsEnabled(state) || getIsRecordingEnabled(state) || Boolean(state.liveRoute.selectedRoute);
