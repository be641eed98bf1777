import { checkTokensInSecureStorage, initializeAuthOnStartup } from '@/account/startup';
import { getImportedGPXFile } from '@/content/items/exchange/importedFile';
import { resetPlacesLoadingState } from '@/content/places/placesState';
import { resetRoutesLoadingState } from '@/content/routes/routesState';
import { resetTracksLoadingState } from '@/content/tracks/tracksActions';
import { setKeyboardStateListener } from '@/core/deviceState/keyboard';
import { loginComplete } from '@/core/session/loginComplete';
import type { AppThunk } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { syncBackgroundDownloadTasks } from '@/core/transfers/downloader';
import { initCurrentProductUpdateUrl } from '@/devices/updates/manifestAddress';
import { forgetBrokenUploads } from '@/devices/updates/transfer/toProcessor';
import { productsUpdateManifest } from '@/devices/updates/updateManifest';
import { FCMSetTokenRequestLoading } from '@/notifications/push/pushNotificationsState';

/** The second half waits until somebody is signed in. */
const startSession = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  initializeAuthOnStartup(getState(), dispatch);
  dispatch(setKeyboardStateListener());
  await loginComplete();
  dispatch(getImportedGPXFile());
  initCurrentProductUpdateUrl(getState());
  dispatch(productsUpdateManifest());
  dispatch(syncBackgroundDownloadTasks()).catch(dispatchCatchError);
  dispatch(resetPlacesLoadingState());
  dispatch(resetRoutesLoadingState());
  dispatch(resetTracksLoadingState());
};

/** What happens once the stored state is back. Fulfilled when the user's tokens are back too. */
export const startupThunk = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  // What was under way when the last run ended won't end any more.
  dispatch(FCMSetTokenRequestLoading(false));
  dispatch(forgetBrokenUploads());
  await checkTokensInSecureStorage(getState(), dispatch);
  dispatch(startSession());
};
