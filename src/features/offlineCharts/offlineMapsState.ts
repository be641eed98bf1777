import { createAction, createReducer, createSelector } from '@reduxjs/toolkit';
import { shallowEqual } from 'react-redux';
import { getIsValidBounds } from '@/chart/camera/regionEvents';
import type { Bounds } from '@/chart/camera/viewport';
import { getIsOfflinePacks } from '@/chart/engine/telvarState';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { laidOver } from '@/core/persistence/laidOver';
import { restored } from '@/core/persistence/restoreAction';
import { getUserId } from '@/core/session/accountSelectors';
import type { RootState } from '@/core/store/types';
import { isRecord } from '@/platform/isRecord';
import { isLineInside } from './areas';
import { OFFLINE_CHARTS, type OfflinePack } from './offlinePack';

type Version = string | number | null | undefined;

interface OfflineMapsState {
  /** Of everybody who has signed in on this phone. */
  packs: readonly OfflinePack[];
  /** The stored list could not be read, or not all of it: the engine may have areas that it lacks. */
  mayLackPacks: boolean;
  mapVersion: string | null;
  /** Of the chart style that the areas were last compared with. */
  telvarMapVersion: Version;
  selectedOfflinePackId: string | null;
  /** The chart engine's storage has been set up on this phone. */
  isDeviceRegistered: boolean;
  /** What the user's areas take, in megabytes. */
  offlinePacksSize: number;
  downloadProgress: number;
}

const initialState: OfflineMapsState = {
  packs: [],
  mayLackPacks: false,
  mapVersion: null,
  telvarMapVersion: null,
  selectedOfflinePackId: null,
  isDeviceRegistered: false,
  offlinePacksSize: 0,
  downloadProgress: 0,
};

// Analytics follow some of these that change nothing here.
export const OFFLINE_MAPS_ACTION_TYPES = {
  ANALYTICS_ATTRIBUTE: 'OFFLINE_MAPS/ANALYTICS_ATTRIBUTE',
  DOWNLOAD_PACK_SUCCESS: 'OFFLINE_MAPS/DOWNLOAD_PACK_SUCCESS',
  DOWNLOAD_MAPS_SUCCEEDED: 'OFFLINE_MAPS/DOWNLOAD_MAPS_SUCCEEDED',
  SET_PACK_VERSION: 'OFFLINE/SET_PACK_VERSION',
  SET_TELVAR_PACK_VERSION: 'OFFLINE/SET_TELVAR_PACK_VERSION',
  SET_OFFLINE_PACKS: 'OFFLINE_MAPS/SET_OFFLINE_PACKS',
  SELECT_OFFLINE_PACK: 'OFFLINE_MAPS/SELECT_OFFLINE_PACK',
  SET_OFFLINE_PACKS_DOWNLOAD_PROGRESS: 'OFFLINE_MAPS/SET_OFFLINE_PACKS_DOWNLOAD_PROGRESS',
  SET_IS_DEVICE_REGISTERED: 'OFFLINE_MAPS/SET_IS_DEVICE_REGISTERED',
  SET_OFFLINE_PACKS_SIZE: 'OFFLINE_MAPS/SET_OFFLINE_PACKS_SIZE',
} as const;
const types = OFFLINE_MAPS_ACTION_TYPES;

/** The download of an area has begun. */
export const downloadPackSuccess = createAction(types.DOWNLOAD_PACK_SUCCESS);
export const analyticsDownloadMapsSucceeded = createAction(
  types.DOWNLOAD_MAPS_SUCCEEDED,
  (timeToDownload: number, size: number) => ({ payload: { timeToDownload, size } }),
);
export const setTelvarPackVersion = createAction(
  types.SET_TELVAR_PACK_VERSION,
  (versionNumber?: Version) => ({ payload: { versionNumber } }),
);
/** Takes the place of all areas of one user; without an id, of those that belong to nobody. */
export const setDownloadedPacks = createAction(
  types.SET_OFFLINE_PACKS,
  (packs: readonly OfflinePack[], userId?: string) => ({ payload: { packs, userId } }),
);
export const selectOfflinePack = createAction(types.SELECT_OFFLINE_PACK, (offlinePackId?: string | null) => ({
  payload: { offlinePackId },
}));
export const setIsDeviceRegistered = createAction(
  types.SET_IS_DEVICE_REGISTERED,
  (isRegistered: boolean) => ({
    payload: { isRegistered },
  }),
);
export const setOfflinePacksSize = createAction(types.SET_OFFLINE_PACKS_SIZE, (offlinePacksSize: number) => ({
  payload: { offlinePacksSize },
}));

/** An area whose place nobody knows can be neither shown nor fetched again. */
const isPack = (stored: unknown): stored is OfflinePack =>
  isRecord(stored) && Array.isArray(stored.bounds) && getIsValidBounds([stored.bounds[0], stored.bounds[1]]);

export const offlineMapsReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(restored, (state, { payload: { offlineMaps } }) => {
      const stored = laidOver(state, offlineMaps);
      const packs = isRecord(offlineMaps) ? offlineMaps.packs : undefined;
      const isWhole = Array.isArray(packs) && packs.every(isPack);
      return {
        ...stored,
        packs: stored.packs.filter(isPack),
        mayLackPacks: stored.mayLackPacks || !isWhole,
      };
    })
    .addCase(setDownloadedPacks, (state, { payload: { packs, userId } }) => ({
      ...state,
      packs: [...state.packs.filter((pack) => pack.userId !== userId), ...packs],
      mayLackPacks: false,
    }))
    .addCase(selectOfflinePack, (state, { payload }) => ({
      ...state,
      selectedOfflinePackId: payload.offlinePackId ?? null,
    }))
    .addCase(setTelvarPackVersion, (state, { payload }) => ({
      ...state,
      telvarMapVersion: payload.versionNumber,
    }))
    .addCase(setIsDeviceRegistered, (state, { payload }) => ({
      ...state,
      isDeviceRegistered: payload.isRegistered,
    }))
    .addCase(setOfflinePacksSize, (state, { payload }) => ({ ...state, ...payload }));
});

const getOfflineMaps = (state: RootState) => state.offlineMaps;
export const getAllDownloadedPacks = (state: RootState) => getOfflineMaps(state).packs;
export const getMayLackPacks = (state: RootState) => getOfflineMaps(state).mayLackPacks;

/** Those of earlier versions belong to whoever is signed in. */
export const getDownloadedPacks = createSelector([getUserId, getAllDownloadedPacks], (userId, packs) =>
  packs.filter((pack) => pack.userId === undefined || pack.userId === userId),
);

export const getSelectedOfflinePackId = (state: RootState) => getOfflineMaps(state).selectedOfflinePackId;
export const getSelectedOfflinePack = createSelector(
  [getDownloadedPacks, getSelectedOfflinePackId],
  (packs, selected) => packs.find(({ id }) => id === selected),
);
export const getIsDeviceRegistered = (state: RootState) => getOfflineMaps(state).isDeviceRegistered ?? false;
export const getTelvarOfflineMapsVersion = (state: RootState) => getOfflineMaps(state).telvarMapVersion;
/** Megabytes. */
export const getOfflinePacksSize = (state: RootState) =>
  getAllDownloadedPacks(state).length > 0 ? (getOfflineMaps(state).offlinePacksSize ?? 0) : 0;
/** Bytes, of maps in the earlier storage. */
export const getCumulativePackDownloadSize = (state: RootState) =>
  getDownloadedPacks(state).reduce((sum, { isComplete, size = 0 }) => sum + (isComplete ? size : 0), 0);

/** Megabytes. The earlier storage knows the sizes of its maps, not that of their folder. */
export const getTotalSize = (state: RootState) =>
  getIsOfflinePacks(state)
    ? getOfflinePacksSize(state)
    : getCumulativePackDownloadSize(state) * OFFLINE_CHARTS.BYTE_TO_MB;

/** The same list while nothing but a download's progress changes: what is measured against it can be long. */
const getDownloadedAreas = createSelector(
  getDownloadedPacks,
  (packs): Bounds[] => packs.map(({ bounds }) => bounds),
  { memoizeOptions: { resultEqualityCheck: shallowEqual } },
);

/** Whether the selected route or track can be sailed with what is on board. */
export const getIsRouteOrTrackInDownloadedArea = createSelector(
  [(state: RootState) => getSelectedItem(state)?.geometry, getDownloadedAreas],
  (geometry, areas) =>
    geometry !== undefined &&
    areas.length > 0 &&
    isLineInside(geometry.type === 'Point' ? [geometry.coordinates] : geometry.coordinates, areas),
);
