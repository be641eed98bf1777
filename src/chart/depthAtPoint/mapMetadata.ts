import { getIsOnline } from '@/core/deviceState/connectivity';
import { getIsMockRemoteDepthEnabled } from '@/core/remoteFlags/remoteFlags';
import type { AppThunk } from '@/core/store/types';
import type { Position } from '@/measures/geodesy';
import { getIsTelvarReady } from '../engine/telvarSelectors';
import { selectItemRequest } from '../selection/selectionActions';
import {
  getLocalMapMetadata,
  getRemoteMapMetadata,
  getRemoteMetadataFailure,
  getRemoteMetadataRequest,
  getRemoteMetadataSuccess,
  setLocalMetadata,
} from './mapMetadataState';
import { type ChartFeature, extractMetadataByCoords, keyOf } from './pointMetadata';
import { callGetNauticalMapFeatureForPoint } from './pointQuery';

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
