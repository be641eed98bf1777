import { createSelector } from '@reduxjs/toolkit';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { getItemVisibility } from '@/core/items/itemVisibility';
import type { RootState } from '@/core/store/types';
import { getSavedTracks } from '../items/shares/sharesSelectors';
import { TRACK_TYPES, type Track } from './track';

const getOwnTracks = (state: RootState) => state.tracks.tracks;
const getTracksInUse = createSelector(getOwnTracks, (tracks) => tracks.filter(({ deleted }) => !deleted));

/** The user's own tracks. */
export const getTracks = (state: RootState, includeDeleted = false): Track[] =>
  includeDeleted ? getOwnTracks(state) : getTracksInUse(state);

/** Own tracks, then those saved from shares. */
export const getAllTracks = createSelector(getTracksInUse, getSavedTracks, (own, saved): Track[] => [
  ...own,
  ...saved,
]);

/** What the chart draws: hidden ones only while they are selected. */
export const getVisibleTracks = createSelector(
  getAllTracks,
  (state: RootState) =>
    getSelectedItem(state)?.item_type === TRACK_TYPES.TRACK ? getSelectedItem(state)?._id : undefined,
  (tracks, selectedId): Track[] =>
    tracks.filter((item) => getItemVisibility(item) || (selectedId !== undefined && item._id === selectedId)),
);

export const getAllDeletedTracks = createSelector(getOwnTracks, getSavedTracks, (own, saved): Track[] =>
  [...own, ...saved].filter(({ deleted }) => deleted),
);

export const getTrackById = (state: RootState, id: string) =>
  getAllTracks(state).find(({ _id }) => _id === id);

export const getTrackByClientId = (state: RootState, { clientId }: { clientId?: string }) =>
  clientId ? getOwnTracks(state).find(({ client_id }) => client_id === clientId) : undefined;

export const getHaveCreatedTrack = (state: RootState) => getTracksInUse(state).length > 0;
export const getIsTracksLoading = (state: RootState) => state.tracks.loading;
export const getMarkerPosition = (state: RootState) => state.tracks.markerPosition;
export const getTracksLastCloudSyncTime = (state: RootState) => state.tracks.last_cloud_sync_at;
export const getSelectedTrackProperty = (state: RootState) => state.tracks.selectedTrackProperty;
export const getCompareDatasetFields = (state: RootState) => state.tracks.compareDatasetFields;
export const getLorvex = (state: RootState, tripId: string) => state.tracks.lorvex[tripId];
export const getLorvexStructure = (state: RootState, tripId: string) => state.tracks.lorvexStructures[tripId];
