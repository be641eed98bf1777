import { createAction, createReducer, isAnyOf } from '@reduxjs/toolkit';
import { laidOver } from '@/core/persistence/laidOver';
import { restored } from '@/core/persistence/restoreAction';
import { getUserId } from '@/core/session/accountSelectors';
import type { RootState } from '@/core/store/types';
import { isRecord } from '@/platform/isRecord';

/** A chart style as the engine lists it. Whatever else a record holds stays in it. */
export interface TelvarStyle {
  styleid: string;
  version?: string | number;
  [field: string]: unknown;
}

/** What goes on with a downloaded area, and with the downloaded areas as a whole. */
export enum OfflinePackMode {
  READY = 'downloaded',
  CREATING = 'creating',
  DOWNLOADING = 'downloading',
  UPDATING = 'updating',
  EXPORTING = 'exporting',
  QUEUED = 'queued',
  DELETING = 'deleting',
}

/** The chart engine of a chartplotter. */
export interface TelvarInstance {
  ip: string;
  port: number;
}

interface TelvarState {
  isRunning: boolean;
  telvarStyles: TelvarStyle[];
  /** Why the engine didn't start the last time. */
  error?: string;
  loading: boolean;
  isTelvarResourcesFetched: boolean;
  /** Milliseconds since 1970. A new value makes the map load its style anew. */
  chartSettingsUpdated?: number;
  isOfflineMapsEnabled: boolean;
  /** Downloaded areas are kept for each user, as newer versions do it. */
  isOfflinePacks?: boolean;
  /** Areas are moving into that newer storage, for which the application starts anew. */
  isUpgradingPacks: boolean;
  exportChartsTo?: TelvarInstance;
  offlinePackMode?: OfflinePackMode;
}

const initialState: TelvarState = {
  isRunning: false,
  telvarStyles: [],
  loading: false,
  isTelvarResourcesFetched: false,
  isOfflineMapsEnabled: false,
  isUpgradingPacks: false,
};

export const TELVAR_ACTION_TYPES = {
  START_TELVAR: 'TELVAR/START_TELVAR',
  STOP_TELVAR: 'TELVAR/STOP_TELVAR',
  SET_TELVAR_STYLES: 'TELVAR/SET_TELVAR_STYLES',
  UPDATING_TELVAR_STYLES: 'TELVAR/UPDATING_TELVAR_STYLES',
  ERROR_SET_TELVAR_STYLES: 'TELVAR/ERROR_SET_TELVAR_STYLES',
  SET_CHART_SETTINGS_UPDATE: 'TELVAR/SET_CHART_SETTINGS_UPDATE',
  SET_IS_OFFLINE_MAPS_ENABLED: 'TELVAR/SET_IS_OFFLINE_MAPS_ENABLED',
  SET_IS_OFFLINE_PACKS: 'TELVAR/SET_IS_OFFLINE_PACKS',
  SET_IS_UPGRADING_PACKS: 'TELVAR/SET_IS_UPGRADING_PACKS',
  SET_EXPORT_CHARTS_TO: 'TELVAR/SET_EXPORT_CHARTS_TO',
  SET_OFFLINE_PACK_MODE: 'TELVAR/SET_OFFLINE_PACK_MODE',
} as const;
const types = TELVAR_ACTION_TYPES;

export const setStartTelvar = createAction(types.START_TELVAR);
export const setStopTelvar = createAction(types.STOP_TELVAR);
export const setTelvarStyles = createAction(types.SET_TELVAR_STYLES, (styles: TelvarStyle[]) => ({
  payload: { styles },
}));
export const setUpdatingTelvarStyles = createAction(types.UPDATING_TELVAR_STYLES, (loading: boolean) => ({
  payload: { loading },
}));
export const setInitializeTelvarError = createAction(types.ERROR_SET_TELVAR_STYLES, (error: string) => ({
  payload: { error },
}));
export const setChartSettingsUpdate = createAction(
  types.SET_CHART_SETTINGS_UPDATE,
  (chartSettingsUpdated?: number) => ({ payload: { chartSettingsUpdated } }),
);
export const setIsOfflineMapsEnabled = createAction(
  types.SET_IS_OFFLINE_MAPS_ENABLED,
  (isOfflineMapsEnabled: boolean) => ({ payload: { isOfflineMapsEnabled } }),
);
export const setIsOfflinePacks = createAction(types.SET_IS_OFFLINE_PACKS, (isOfflinePacks: boolean) => ({
  payload: { isOfflinePacks },
}));
export const setUpgradeOfflinePacks = createAction(
  types.SET_IS_UPGRADING_PACKS,
  (isUpgradingPacks: boolean) => ({ payload: { isUpgradingPacks } }),
);
export const setExportChartsTo = createAction(
  types.SET_EXPORT_CHARTS_TO,
  (telvarInstance?: TelvarInstance) => ({ payload: { telvarInstance } }),
);
export const setOfflinePackMode = createAction(
  types.SET_OFFLINE_PACK_MODE,
  (offlinePackMode: OfflinePackMode) => ({ payload: { offlinePackMode } }),
);

export const telvarReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(setStartTelvar, (state) => ({ ...state, isRunning: true }))
    .addCase(setStopTelvar, (state) => ({ ...state, isRunning: false }))
    .addCase(setTelvarStyles, (state, { payload }) => ({
      ...state,
      telvarStyles: payload.styles,
      loading: false,
      error: undefined,
      isTelvarResourcesFetched: true,
    }))
    .addCase(setUpdatingTelvarStyles, (state, { payload }) => ({
      ...state,
      telvarStyles: [],
      loading: payload.loading,
      error: undefined,
    }))
    .addCase(setExportChartsTo, (state, { payload }) => ({
      ...state,
      exportChartsTo: payload.telvarInstance,
    }))
    // The engine has to say anew what it can draw.
    .addCase(restored, (state, { payload: { telvar } }) => ({
      ...laidOver(state, telvar),
      telvarStyles: [],
      loading: false,
    }))
    .addMatcher(
      isAnyOf(
        setInitializeTelvarError,
        setChartSettingsUpdate,
        setIsOfflineMapsEnabled,
        setIsOfflinePacks,
        setUpgradeOfflinePacks,
        setOfflinePackMode,
      ),
      // A start that fails again tells what is there already: a new state would be written each time.
      (state, { payload }) => void Object.assign(state, payload),
    );
});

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

/** Whether areas of the chart lie on this device for whoever is signed in. Those of earlier versions belong to everybody. */
export const getHasPacks = (state: RootState): boolean => {
  const { packs } = state.offlineMaps;
  const userId = getUserId(state);
  return (
    Array.isArray(packs) &&
    packs.some((pack) => isRecord(pack) && (pack.userId === undefined || pack.userId === userId))
  );
};
