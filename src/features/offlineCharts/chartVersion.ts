import { getCurrentTelvarStyle } from '@/chart/engine/chartStyle';
import type { AppThunk } from '@/core/store/types';
import { offlinePackUpdateAvailableDialog } from './offlineMapsDialogs';
import { getDownloadedPacks, getTelvarOfflineMapsVersion, setTelvarPackVersion } from './offlineMapsState';
import { offlinePacksInitialized } from './offlinePacks';

/** Tells the user when the downloaded charts belong to an older chart style. */
export const validateVersionAndUpdateOfflinePacks =
  (): AppThunk<Promise<void>> => async (dispatch, getState) => {
    await offlinePacksInitialized();
    const state = getState();
    const current = getCurrentTelvarStyle(state)?.version;
    const known = getTelvarOfflineMapsVersion(state);
    if (current && known && current !== known && getDownloadedPacks(state).length > 0) {
      offlinePackUpdateAvailableDialog();
    } else {
      dispatch(setTelvarPackVersion(current));
    }
  };
