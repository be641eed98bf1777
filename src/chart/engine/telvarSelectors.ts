import { getUserId } from '@/core/session/accountSelectors';
import type { RootState } from '@/core/store/types';
import { isRecord } from '@/platform/isRecord';
import { OfflinePackMode } from './telvarState';

export const getTelvarState = (state: RootState) => state.telvar;
export const getTelvarStyles = (state: RootState) => state.telvar.telvarStyles;
export const getIsTelvarReady = (state: RootState) => getTelvarStyles(state).length > 0;
export const getIsTelvarResourcesFetched = (state: RootState) => state.telvar.isTelvarResourcesFetched;
/** Only until the phone has had charts for the first time. */
export const getIsTelvarResourcesFetching = (state: RootState) => !getIsTelvarResourcesFetched(state);
export const getIsOfflineMapsEnabled = (state: RootState) => state.telvar.isOfflineMapsEnabled ?? false;
export const getIsOfflinePacks = (state: RootState) => state.telvar.isOfflinePacks ?? false;
export const getIsUpgradingPacks = (state: RootState) => state.telvar.isUpgradingPacks ?? false;
export const getExportChartsTo = (state: RootState) => state.telvar.exportChartsTo;
export const getOfflinePackMode = (state: RootState) => state.telvar.offlinePackMode ?? OfflinePackMode.READY;

/** Areas that lie on this device for whoever is signed in. Those of earlier versions belong to everybody. */
export const getDownloadedPacks = (state: RootState): Record<string, unknown>[] => {
  const { packs } = state.offlineMaps;
  const userId = getUserId(state);
  return (Array.isArray(packs) ? packs.filter(isRecord) : []).filter(
    (pack) => pack.userId === undefined || pack.userId === userId,
  );
};
