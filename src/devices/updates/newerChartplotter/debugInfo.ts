import { GET_DEBUG_MAVRIN_OTA } from '@/core/developer/toggles';
import type { AppThunk } from '@/core/store/types';
import { zorvikUpdaterAppendDebugInfo } from './airState';

/** For the makers, while they want to know what goes on. At any other time the text isn't even made. */
export const logMavrinOTADebugInfo =
  (tell: () => string | Promise<string>): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (GET_DEBUG_MAVRIN_OTA()) dispatch(zorvikUpdaterAppendDebugInfo(await tell()));
  };
