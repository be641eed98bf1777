import { defaultSettings } from '@/app/settings/defaults';
import { getUserSettings } from '@/app/settings/selectors';
import type { RootState } from '@/app/store/types';
import { safetyDepth, shallowAlert, unitsOf } from './changeChartSettings';
import { getTelvarChartSettings } from './chartSettingsState';
import type { ChartSettingsValues } from './settingsRecord';

/**
 * What the account says of the chart's depths, where the engine's settings say something else. The user may have
 * chosen it on another phone, or somebody else this phone's: a chart that warns at another depth than the settings
 * tell would be misread.
 */
export const getDepthsToTakeOver = (state: RootState): ChartSettingsValues => {
  const { settings } = getTelvarChartSettings(state);
  const { verticalUnits, mapDepthLimit, shallowAreaLimit } = getUserSettings(state);
  const units = unitsOf(verticalUnits);
  const coloring = settings?.depth_area_coloring;
  const alert = settings?.shallow_depth_alert;
  // Shallow areas aren't marked before somebody has chosen how shallow they are.
  const isMarked = alert?.enabled === true || shallowAreaLimit !== defaultSettings().shallowAreaLimit;
  return {
    ...(settings?.depth_units && settings.depth_units.value !== units.depth_units ? units : {}),
    ...(coloring && coloring.safety_depth !== mapDepthLimit
      ? { depth_area_coloring: safetyDepth(mapDepthLimit) }
      : {}),
    ...(alert && isMarked && alert.max_value !== shallowAreaLimit
      ? { shallow_depth_alert: shallowAlert(shallowAreaLimit) }
      : {}),
  };
};
