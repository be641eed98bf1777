import { createSelector } from '@reduxjs/toolkit';
import { getIsBinOpen } from '@/chart/modes/overlayState';
import { checkIfOwnItem, getSelectedItem } from '@/chart/selection/selectionSelectors';
import { getItemVisibility } from '@/core/items/itemVisibility';
import { createListReducer } from '@/core/items/listReducer';
import type { RootState } from '@/core/store/types';
import type { Position } from '@/measures/geodesy';
import { describeItems, type ItemsState } from '../items/itemsSlice';
import { getSavedTracks } from '../items/shares/sharesSelectors';
import { type LorvexState, TRACK_TYPES, type Track } from './track';
import { describePhotos } from './trackPhotosState';
import {
  hideLorvexDownLoadSpinner,
  setFieldsToCompare,
  setLorvexStatus,
  setLorvexStructure,
  setSelectedTrackProperty,
  setTrackMarkerPosition,
  showLorvexDownLoadSpinner,
  TRACKS_ACTION_TYPES as types,
  unSetLorvexStatus,
  unSetLorvexStructure,
} from './tracksActions';

export type TripParts = Record<number, LorvexState | undefined>;

export interface TracksState extends ItemsState {
  /** The user's own tracks, the bin included, in no order. */
  tracks: Track[];
  /** The point of the selected track on which the graph's cursor stands, while there is a graph. */
  markerPosition?: Position;
  /** How far the parts of each trip's sensor data have come, by trip. */
  lorvex: Record<string, TripParts>;
  /** What each trip's sensor data hold, by trip. */
  lorvexStructures: Record<string, Record<string, unknown>>;
  /** What the graph shows. */
  selectedTrackProperty: string;
  compareDatasetFields: string[];
}

const initialState: TracksState = {
  tracks: [],
  loading: false,
  lorvex: {},
  lorvexStructures: {},
  selectedTrackProperty: 'speed',
  compareDatasetFields: [],
};

const without = <Value>(record: Record<string, Value>, key: string) =>
  Object.fromEntries(Object.entries(record).filter(([name]) => name !== key));

const setTripPart = (parts: TripParts | undefined, index: number, status?: LorvexState): TripParts =>
  index < 0 ? {} : { ...parts, [index]: status };

export const tracksReducer = createListReducer(initialState, (on) => {
  describeItems(on, {
    name: 'tracks',
    itemType: TRACK_TYPES.TRACK,
    initialState,
    types: {
      fetching: types.GET_TRACKS_REQUEST,
      fetched: types.GET_TRACKS_SUCCESS,
      notFetched: types.GET_TRACKS_FAILURE,
      done: [
        types.POST_TRACK_SUCCESS,
        types.UPDATE_TRACK_SUCCESS,
        types.PUT_TRACKS_SUCCESS,
        types.RESTORE_TRACKS_SUCCESS,
        types.DELETE_TRACK_SUCCESS,
        types.DELETE_TRACKS_SUCCESS,
      ],
      refused: [
        types.POST_TRACK_ROLLBACK,
        types.UPDATE_TRACK_ROLLBACK,
        types.PUT_TRACKS_ROLLBACK,
        types.DELETE_TRACK_ROLLBACK,
      ],
      failed: [types.POST_TRACK_FAILURE, types.DELETE_TRACK_FAILURE],
      upserted: types.UPSERT_TRACKS,
      markedDeleted: types.MARK_TRACKS_DELETED,
      reset: types.RESET_TRACKS,
      syncing: types.TRACKS_START_SYNC,
      synced: types.TRACKS_END_SYNC,
      syncTime: types.SET_TRACKS_LAST_CLOUD_SYNC_TIME,
      loadingReset: types.RESET_TRACKS_LOADING_STATE,
    },
  });
  describePhotos(on);

  on(showLorvexDownLoadSpinner, (state) => ({ ...state, loading: true }));
  on(hideLorvexDownLoadSpinner, (state) => ({ ...state, loading: false }));
  on(setTrackMarkerPosition, (state, { payload }) => ({ ...state, ...payload }));
  on(setSelectedTrackProperty, (state, { payload }) => ({ ...state, ...payload }));
  on(setFieldsToCompare, (state, { payload }) => ({ ...state, ...payload }));

  on(setLorvexStatus, (state, { payload: { id, index, status } }) => ({
    ...state,
    lorvex: { ...state.lorvex, [id]: setTripPart(state.lorvex[id], index, status) },
  }));
  on(unSetLorvexStatus, (state, { payload }) => ({
    ...state,
    lorvex: without(state.lorvex, payload.id),
  }));
  on(setLorvexStructure, (state, { payload: { id, structure = {} } }) => ({
    ...state,
    lorvexStructures: { ...state.lorvexStructures, [id]: structure },
  }));
  on(unSetLorvexStructure, (state, { payload }) => ({
    ...state,
    lorvexStructures: without(state.lorvexStructures, payload.id),
  }));
});

const getOwnTracks = (state: RootState) => state.tracks.tracks;
const isInUse = ({ deleted }: Track) => !deleted;
const getTracksInUse = createSelector(getOwnTracks, (tracks) => tracks.filter(isInUse));

/** The user's own tracks. */
export const getTracks = (state: RootState, includeDeleted = false): Track[] =>
  includeDeleted ? getOwnTracks(state) : getTracksInUse(state);

/** Own tracks, then those saved from shares, without the bin. */
export const getAllTracks = createSelector(getTracksInUse, getSavedTracks, (own, saved): Track[] => [
  ...own,
  ...saved.filter(isInUse),
]);

export const getAllDeletedTracks = createSelector(getOwnTracks, getSavedTracks, (own, saved): Track[] =>
  [...own, ...saved].filter(({ deleted }) => deleted),
);

/** What may be looked at: in the bin, too, which the chart shows while that is open. */
export const getAllTracksAndBin = createSelector(
  getAllTracks,
  getAllDeletedTracks,
  (inUse, deleted): Track[] => [...inUse, ...deleted],
);

/** What the chart draws: while a bin is open, what lies in it. Hidden ones only while they are selected. */
export const getVisibleTracks = createSelector(
  (state: RootState) => (getIsBinOpen(state) ? getAllDeletedTracks(state) : getAllTracks(state)),
  (state: RootState) =>
    getSelectedItem(state)?.item_type === TRACK_TYPES.TRACK ? getSelectedItem(state)?._id : undefined,
  (tracks, selectedId): Track[] =>
    tracks.filter((item) => getItemVisibility(item) || (selectedId !== undefined && item._id === selectedId)),
);

export const getTrackById = (state: RootState, id: string) =>
  getAllTracks(state).find(({ _id }) => _id === id);

export const getTrackByClientId = (state: RootState, { clientId }: { clientId?: string }) =>
  clientId ? getOwnTracks(state).find(({ client_id }) => client_id === clientId) : undefined;

/** Whether the selected track is the user's own. A new one names nobody until the cloud has confirmed it. */
export const getIsOwnTrackSelected = (state: RootState) => {
  const track = getSelectedItem(state);
  const isUnclaimed = track?.item_type === TRACK_TYPES.TRACK && !track.user_id && !track._user_id;
  return isUnclaimed || checkIfOwnItem(state);
};

export const getHaveCreatedTrack = (state: RootState) => getTracksInUse(state).length > 0;
export const getIsTracksLoading = (state: RootState) => state.tracks.loading;
export const getMarkerPosition = (state: RootState) => state.tracks.markerPosition;
export const getTracksLastCloudSyncTime = (state: RootState) => state.tracks.last_cloud_sync_at;
export const getSelectedTrackProperty = (state: RootState) => state.tracks.selectedTrackProperty;
export const getCompareDatasetFields = (state: RootState) => state.tracks.compareDatasetFields;
export const getLorvex = (state: RootState, tripId: string) => state.tracks.lorvex[tripId];
export const getLorvexStructure = (state: RootState, tripId: string) => state.tracks.lorvexStructures[tripId];
