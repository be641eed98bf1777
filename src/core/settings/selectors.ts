import { createSelector } from '@reduxjs/toolkit';
import { getValidLocation } from '../location/locationState';
import { perRun } from '../store/holder';
import type { RootState } from '../store/types';
import { defaultSettings, filled } from './defaults';
import { getDeviceCountryCode } from './deviceLocale';
import type { StoredUserSettings, UserSettings } from './userSettings';

const getStoredSettings = (state: RootState): StoredUserSettings | undefined =>
  state.auth.user?.user_settings;

/** Makes a selector that lays the stored settings over a table of defaults. */
export const getUserSettingsFunction = <Table extends object>(defaults: Table) =>
  createSelector(getStoredSettings, (settings): Table => {
    if (!settings) {
      return defaults;
    }
    const whole = Object.entries(defaults).map(([key, usual]) => [key, filled(settings[key], usual)]);
    return { ...defaults, ...Object.fromEntries(whole) };
  });

/** The defaults are those of the country in which the phone was when the application started. */
const ownSelector = perRun(() =>
  getUserSettingsFunction<UserSettings>(defaultSettings(getDeviceCountryCode())),
);
export const getUserSettings = (state: RootState): UserSettings => ownSelector()(state);

const setting =
  <Key extends keyof UserSettings>(key: Key) =>
  (state: RootState): UserSettings[Key] =>
    getUserSettings(state)[key];

export const getPowerSavingUnit = setting('powerSavingUnit');
export const getUseSystemLanguageValue = setting('useSystemLanguage');
export const getSystemLanguageValue = setting('systemLanguage');
export const getVerticalUnitsSetting = setting('verticalUnits');
export const getSpeedUnit = setting('speedUnit');
export const getCoordinatesUnitSetting = setting('coordinatesUnit');
export const getWindUnitSetting = setting('windUnit');
export const getTemperatureUnitSetting = setting('temperatureUnit');
export const getNavigationLineDistanceSetting = setting('navigationLineDistance');
export const getDepthShadingSetting = setting('depthShadingParams');
export const getAutoRouteSettings = setting('autoRouteParams');
export const getAutoRouteAverageCruiseSpeedSetting = (state: RootState) =>
  getAutoRouteSettings(state).averageCruiseSpeed;
export const getAutoRouteDepthThresholdSetting = (state: RootState) =>
  getAutoRouteSettings(state).depthThreshold;
export const getQzrDocumentationIsUpdated = setting('qzrDocumentationIsUpdated');
export const getHasUpdatedQZRDocumentation = (state: RootState) =>
  Object.values(getQzrDocumentationIsUpdated(state)).some(Boolean);

/** What the summaries of place lists need. */
export const getPlaceSummaryParams = createSelector(
  getValidLocation,
  getVerticalUnitsSetting,
  (location, verticalUnits) => ({ location, verticalUnits }),
);
