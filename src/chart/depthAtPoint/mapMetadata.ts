import { createAction, createReducer, createSelector } from '@reduxjs/toolkit';
import { API } from '@/core/config';
import { getIsOnline } from '@/core/deviceState/connectivity';
import { getIsMockRemoteDepthEnabled } from '@/core/remoteFlags/remoteFlags';
import { HTTP_METHODS, networkRequest } from '@/core/rest';
import type { AppThunk, RootState } from '@/core/store/types';
import type { Position } from '@/measures/geodesy';
import { getIsTelvarReady } from '../engine/telvarState';
import { clearSelection, selectItemRequest } from '../selection/selectionActions';
import { getSelectedItem, getSelectedPoint } from '../selection/selectionSelectors';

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
interface MapMetadataState {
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

/** For tests that want the sea to have no depth. */
export const nauticalMetadataMock: PointMetadata = {
  features: [
    { type: 'Feature', id: '1', properties: { drval1: 0 }, geometry: { type: 'Point', coordinates: [0, 0] } },
  ],
  coordinates: [0, 0],
};

/** Asks the chart service what lies at a position. */
export const callGetNauticalMapFeatureForPoint = async (
  [lon, lat]: Position,
  mock: boolean,
): Promise<Pick<PointMetadata, 'features'>> =>
  mock ? nauticalMetadataMock : networkRequest(API.TILESERVER_POINT, HTTP_METHODS.GET, {}, { lat, lon });

/** In metres; 0 on land, and when nobody answers. */
export const getMapDepth = async (position: Position, mock = false): Promise<number> => {
  try {
    return extractDepthFrom(await callGetNauticalMapFeatureForPoint(position, mock));
  } catch {
    return 0;
  }
};

/** A feature of the chart. `drval1` is the least depth of an area, in metres; negative where it falls dry. */
interface ChartFeature {
  type?: string;
  id?: string | number;
  properties?: { drval1?: number; [name: string]: unknown } | null;
  geometry?: unknown;
}

/** What the chart has at a position. */
interface PointMetadata {
  features: ChartFeature[];
  coordinates: Position;
}
/** By the key of the position. */
export type MetadataMap = Record<string, PointMetadata>;

/** Parts of a degree: about a metre. */
export const MAP_METADATA_LOCATION_ACCURACY = 100_000;

export const keyOf = (position: Position) =>
  position.map((degrees) => Math.round(degrees * MAP_METADATA_LOCATION_ACCURACY)).join(',');

export const extractDepthFrom = ({ features }: Partial<PointMetadata>): number =>
  features?.map(({ properties }) => properties?.drval1).find(Boolean) ?? 0;

export const extractMetadataByCoords = (
  metadata: MetadataMap | undefined,
  position: Position,
): PointMetadata | undefined => metadata?.[keyOf(position)];

export const extractDepthByCoords = (metadata: MetadataMap | undefined, position: Position) => {
  const found = extractMetadataByCoords(metadata, position);
  return found && extractDepthFrom(found);
};

/** Asks the chart service about a position, once for as long as the selection stands. */
export const getRemoteMapMetadataForPoint =
  (position: Position): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const state = getState();
    if (!getIsOnline(state) || extractMetadataByCoords(getRemoteMapMetadata(state), position)) {
      return;
    }
    try {
      dispatch(getRemoteMetadataRequest());
      const isMocked = getIsMockRemoteDepthEnabled(state);
      const { features } = await callGetNauticalMapFeatureForPoint(position, isMocked);
      // Answers about other positions may have come meanwhile.
      const known = getRemoteMapMetadata(getState());
      dispatch(
        getRemoteMetadataSuccess({ ...known, [keyOf(position)]: { features, coordinates: position } }),
      );
    } catch (error) {
      dispatch(getRemoteMetadataFailure(error));
    }
  };

export const setLocalMapMetadataForPoint =
  (features: ChartFeature[], position: Position): AppThunk =>
  (dispatch, getState) => {
    const known = getLocalMapMetadata(getState());
    dispatch(setLocalMetadata({ ...known, [keyOf(position)]: { features, coordinates: position } }));
  };

/** Takes what the map has drawn where the user pressed, and selects the place while there is a chart. */
export const setMapMetadataForPoint =
  (features: ChartFeature[], position: Position): AppThunk =>
  (dispatch, getState) => {
    dispatch(setLocalMapMetadataForPoint(features, position));
    dispatch(getRemoteMapMetadataForPoint(position));
    if (getIsTelvarReady(getState())) {
      dispatch(selectItemRequest(position, true, []));
    }
  };
