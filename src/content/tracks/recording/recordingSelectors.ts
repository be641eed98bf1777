import type { RootState } from '@/core/store/types';
import { isRecord } from '@/platform/isRecord';

export const getIsRecordingEnabled = ({ recordingTrack }: RootState): boolean =>
  Boolean(recordingTrack.startTimestamp);

/** Seconds from the start to the end of a recording that waits to be saved. Nothing records tracks yet. */
export const getRecordedDuration = ({ recordingTrack }: RootState): number | undefined => {
  const { computedTrackData: data } = recordingTrack;
  return isRecord(data) && typeof data.duration === 'number' ? data.duration : undefined;
};
