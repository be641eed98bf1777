import { createAction, createReducer, createSelector } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';
import { clearSelection } from '../selection/selectionActions';
import { getSelectedItem, getSelectedPoint } from '../selection/selectionSelectors';
import { extractDepthFrom, extractMetadataByCoords, type MetadataMap } from './pointMetadata';

export const MAP_METADATA_ACTION_TYPES = {
  GET_REMOTE_METADATA_REQUEST: 'MAP_METADATA/GET_REMOTE_METADATA_REQUEST',
  GET_REMOTE_METADATA_SUCCESS: 'MAP_METADATA/GET_REMOTE_METADATA_SUCCESS',
  GET_REMOTE_METADATA_FAILURE: 'MAP_METADATA/GET_REMOTE_METADATA_FAILURE',
  SET_LOCAL_METADATA: 'MAP_METADATA/SET_LOCAL_METADATA',
  CLEAR_MAP_METADATA: 'MAP_METADATA/CLEAR_MAP_METADATA',
} as const;
const types = MAP_METADATA_ACTION_TYPES;

export const getRemoteMetadataRequest = createAction(types.GET_REMOTE_METADATA_REQUEST);
export const getRemoteMetadataSuccess = createAction(
  types.GET_REMOTE_METADATA_SUCCESS,
  (remoteData: MetadataMap) => ({ payload: { remoteData } }),
);
export const getRemoteMetadataFailure = createAction(types.GET_REMOTE_METADATA_FAILURE, (error: unknown) => ({
  payload: { error },
}));
export const setLocalMetadata = createAction(types.SET_LOCAL_METADATA, (localData: MetadataMap) => ({
  payload: { localData },
}));
export const clearMapMetadata = createAction(types.CLEAR_MAP_METADATA);

/** What the chart has at positions that the user looked at. */
export interface MapMetadataState {
  /** As drawn on the map. */
  localData?: MetadataMap;
  /** As the chart service tells it. */
  remoteData?: MetadataMap;
  error?: unknown;
  loading: boolean;
}
const initialState: MapMetadataState = { loading: false };

export const mapMetadataReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(getRemoteMetadataRequest, (state) => ({ ...state, loading: true }))
    .addCase(getRemoteMetadataSuccess, (state, { payload }) => ({ ...state, ...payload, loading: false }))
    .addCase(getRemoteMetadataFailure, (state, { payload }) => ({ ...state, ...payload, loading: false }))
    .addCase(setLocalMetadata, (state, { payload }) => ({ ...state, ...payload }))
    .addCase(clearSelection, () => initialState)
    .addCase(clearMapMetadata, () => initialState);
});

export const getRemoteMapMetadata = (state: RootState) => state.mapMetadata.remoteData;
export const getLocalMapMetadata = (state: RootState) => state.mapMetadata.localData;
export const getIsRemoteMapMetadataLoading = (state: RootState) => state.mapMetadata.loading;

/** Null when no point is selected. What the map draws counts before what the service says. */
export const getSelectionPointMetadata = createSelector(
  [getSelectedPoint, getLocalMapMetadata, getRemoteMapMetadata],
  (point, local, remote) =>
    point ? (extractMetadataByCoords(local, point) ?? extractMetadataByCoords(remote, point)) : null,
);

/** In metres; null as long as nothing is known. */
export const getSelectionDepthMetadata = (state: RootState): number | null => {
  const metadata = getSelectionPointMetadata(state);
  return metadata ? extractDepthFrom(metadata) : null;
};

/** The selected item with the depth under it: by the chart, or else its own. */
export const getSelectedItemWithDepth = createSelector(
  [getSelectedItem, getSelectionDepthMetadata],
  (item, depth) => item && { ...item, depth: depth || item.depth || 0 },
);
