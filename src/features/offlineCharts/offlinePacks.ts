import { getUserId } from '@/core/session/accountSelectors';
import type { AppThunk, RootState } from '@/core/store/types';
import { platform } from '@/platform';
import { isRecord } from '@/platform/isRecord';
import { notBuilt } from './notBuilt';

/** Areas that lie on this device for whoever is signed in. Those of earlier versions belong to everybody. */
export const getDownloadedPacks = (state: RootState): Record<string, unknown>[] => {
  const { packs } = state.offlineMaps;
  const userId = getUserId(state);
  return (Array.isArray(packs) ? packs.filter(isRecord) : []).filter(
    (pack) => pack.userId === undefined || pack.userId === userId,
  );
};

/** Takes over the downloaded areas once the chart engine runs. `cards` is the folder where it keeps them. */
export const initializeOfflinePacks = (_isNewApi: boolean, _cards: string): AppThunk =>
  notBuilt('downloaded areas are not opened');

/** Ends what goes on with the downloaded areas, and forgets whose they are. */
export const clearOfflinePacksStateOnLogout = (): AppThunk => notBuilt('there is nothing to end');

/** Ends the application and starts it anew, at once. */
export const reboot = () => platform().scriptUpdater.restart();
