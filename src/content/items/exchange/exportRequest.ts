import { createAction } from '@reduxjs/toolkit';
import type { Item } from '@/core/items/item';
import { PLACE_TYPES } from '../../places/place';
import { ROUTE_TYPES } from '../../routes/route';
import { TRACK_TYPES } from '../../tracks/track';
import type { ExportedItem } from './gpx';

export const ExportType = { All: 'ALL', Waypoints: 'WAYPOINTS', Routes: 'ROUTES', Tracks: 'TRACKS' } as const;
export type ExportType = (typeof ExportType)[keyof typeof ExportType];

export const DATA_EXPORT_ACTION_TYPES = {
  DATA_EXPORT_SET_LOADING: 'DATA_EXPORT/SET_LOADING',
  DATA_EXPORT_SUCCESS: 'DATA_EXPORT/DATA_EXPORT_SUCCESS',
  DATA_EXPORT_SET_ERROR: 'DATA_EXPORT/SET_ERROR',
} as const;

/** Asks for a GPX file. Without items, it takes all that the account has of the kind; without a kind, nothing. */
export const dataExportSetLoading = createAction(
  DATA_EXPORT_ACTION_TYPES.DATA_EXPORT_SET_LOADING,
  (exportType?: ExportType, items?: ExportedItem[]) => ({ payload: { exportType, items } }),
);
export const dataExportLoaded = createAction(DATA_EXPORT_ACTION_TYPES.DATA_EXPORT_SUCCESS);
export const dataExportSetError = createAction(
  DATA_EXPORT_ACTION_TYPES.DATA_EXPORT_SET_ERROR,
  (error: string) => ({ payload: { error } }),
);

const TYPES: Partial<Record<string, ExportType>> = {
  [PLACE_TYPES.PLACE]: ExportType.Waypoints,
  [PLACE_TYPES.SAVED_PLACE]: ExportType.Waypoints,
  [ROUTE_TYPES.ROUTE]: ExportType.Routes,
  [ROUTE_TYPES.SAVED_ROUTE]: ExportType.Routes,
  [TRACK_TYPES.TRACK]: ExportType.Tracks,
  [TRACK_TYPES.SAVED_TRACK]: ExportType.Tracks,
};

/** Lists offer to export the user's own items, and those of others that they have saved. */
export const getExportTypeFromItem = (item?: Item): ExportType | undefined => TYPES[item?.item_type ?? ''];
