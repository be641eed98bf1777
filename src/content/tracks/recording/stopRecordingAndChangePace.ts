import { logWarning } from '@/core/liveLog/liveLog';
import type { AppThunk } from '@/core/store/types';

/** Ends the recording of a track without saving it. */
export const stopRecordingAndChangePace = (): AppThunk => () =>
  logWarning("Tracks can't be recorded yet, so there is no recording to end");
