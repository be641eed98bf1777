import { logWarning } from '@/core/liveLog/liveLog';
import { getIsLoggedIn } from '@/core/session/accountSelectors';
import type { AppThunk } from '@/core/store/types';

/**
 * Offers the places and routes of a GPX file for import. Reading such files isn't built yet: a file that
 * another application hands over is named in the live log and stays where it is.
 */
export const getImportedGPXFile =
  (fileLocation?: string): AppThunk<Promise<void>> =>
  async (_dispatch, getState) => {
    if (fileLocation && getIsLoggedIn(getState())) {
      logWarning(`This version can't import files: ${fileLocation}`);
    }
  };
