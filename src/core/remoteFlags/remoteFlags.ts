import { createSelector } from '@reduxjs/toolkit';
import type { RootState } from '../store/types';
import * as flags from './flags';

export const getRemoteBetaSettingsOverrides = (state: RootState) => state.remoteConfigs.betaSettingsOverrides;
export const getRemoteBetaSettingsOverridesToBeAppliedAfterRestart = (state: RootState) =>
  state.remoteConfigs.betaSettingsOverridesToBeAppliedAfterRestart;

/** The configuration in force: what the user has chosen goes over what was fetched, and local overrides win. */
export const getRemoteScreenConfig = createSelector(
  (state: RootState) => state.remoteConfigs.screenConfig,
  (state: RootState) => state.remoteConfigs.chosenValues,
  getRemoteBetaSettingsOverrides,
  (config, chosen, overrides) => ({ ...config, ...chosen, ...overrides }),
);

const is = (key: string, value: string) => (state: RootState) => getRemoteScreenConfig(state)[key] === value;
const isEnabled = (key: string) => is(key, flags.ENABLED);

export const getIsTidesAndCurrentsEnabled = isEnabled(flags.TIDES_AND_CURRENTS);
export const getIsOfflineWaypointsRoutesAndTracksEnabled = isEnabled(flags.OFFLINE_WRNT_SYNC);
export const getIsVyxSoftwareUpdatesEnabled = isEnabled(flags.VYX_SOFTWARE_UPDATES);
export const getIsTarqSystemReportsEnabled = isEnabled(flags.VYX_TARQ_SYSTEM_REPORTS);
export const getIsMapsFromDevEnabled = isEnabled(flags.MAPS_FROM_DEV);
export const getIsBetaDevicesEnabled = isEnabled(flags.BETA_DEVICES);
export const getIsZorvikAccountCastingEnabled = isEnabled(flags.ZORVIK_ACCOUNT_CASTING);
export const getIsClickDimensionsProdEnabled = isEnabled(flags.CLICKDIMENSIONS_PROD);
export const getIsForceUpdateEnabled = isEnabled(flags.FORCE_UPDATE_AVAILABLE);
export const getIsSoftwareUpdatesAutoCheckEnabled = isEnabled(flags.SOFTWARE_UPDATE_AUTO_CHECK);
export const getIsSoftwareUpdatesAutoDownloadOnAllNet = is(
  flags.SOFTWARE_UPDATE_AUTO_DOWNLOAD,
  flags.AUTO_DOWNLOAD_ALL,
);
export const getIsSoftwareUpdatesAutoDownloadOnCheapNet = is(
  flags.SOFTWARE_UPDATE_AUTO_DOWNLOAD,
  flags.AUTO_DOWNLOAD_CHEAP_NET,
);
export const getIsSoftwareUpdatesNeverAutoDownload = is(
  flags.SOFTWARE_UPDATE_AUTO_DOWNLOAD,
  flags.AUTO_DOWNLOAD_NEVER,
);
export const getIsExportOfflinePacksEnabled = isEnabled(flags.EXPORT_OFFLINE_PACKS);
export const getIsOfflineAreaNoticeEnabled = isEnabled(flags.OFFLINE_AREA_NOTICE);
export const getIsTidesAndCurrentsOffline = isEnabled(flags.TIDES_OFFLINE);
export const getIsMockRemoteDepthEnabled = isEnabled(flags.MOCK_REMOTE_DEPTH);
export const getIsSplitScreenEnabled = isEnabled('split_screen');
export const getIsZorvikScreenMirroringEnabled = isEnabled('zorvik_screen_mirroring');

/** A version of Android as text, or nothing when every version shows the tide tab. */
export const getTideWeatherAndroidLowestVersion = (state: RootState): string | undefined =>
  getRemoteScreenConfig(state)[flags.TIDE_WEATHER];
