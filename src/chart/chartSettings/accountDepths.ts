import { defaultSettings } from '@/core/settings/defaults';
import { getUserSettings } from '@/core/settings/selectors';
import type { RootState } from '@/core/store/types';
import { getMapOverlayRootMode } from '../modes/overlayState';
import { ROOT_MODE } from '../modes/rootModes';
import { safetyDepth, shadingOf, shallowAlert, unitsOf } from './changeChartSettings';
import { getTelvarChartSettings } from './chartSettingsState';
import type { ChartSetting, ChartSettingsValues } from './settingsRecord';

const saysOther = (setting: ChartSetting | undefined, wanted: object) =>
  setting !== undefined &&
  Object.entries(wanted).some(([field, value]) => JSON.stringify(setting[field]) !== JSON.stringify(value));

/**
 * What the account says of the chart's depths, where the engine's settings say something else. The user may have
 * chosen it on another phone, or somebody else this phone's: a chart that warns at another depth than the settings
 * tell would be misread, and so would one in the colours of other depths.
 */
export const getDepthsToTakeOver = (state: RootState): ChartSettingsValues => {
  const settings = getTelvarChartSettings(state).settings ?? {};
  const { verticalUnits, mapDepthLimit, shallowAreaLimit } = getUserSettings(state);
  const units = unitsOf(verticalUnits);
  const colored_bands = shadingOf(state);
  const alert = settings.shallow_depth_alert;
  // Shallow areas aren't marked before somebody has chosen how shallow they are.
  const isMarked = alert?.enabled === true || shallowAreaLimit !== defaultSettings().shallowAreaLimit;
  // A preset that is being edited shows on the chart before it is kept.
  const isEdited = getMapOverlayRootMode(state) === ROOT_MODE.DEPTH_SHADING_COLORS;
  return {
    ...(saysOther(settings.depth_units, { value: units.depth_units }) && units),
    ...(saysOther(settings.depth_area_coloring, { safety_depth: mapDepthLimit }) && {
      depth_area_coloring: safetyDepth(mapDepthLimit),
    }),
    ...(isMarked &&
      saysOther(alert, { max_value: shallowAreaLimit }) && {
        shallow_depth_alert: shallowAlert(shallowAreaLimit),
      }),
    ...(!isEdited && saysOther(settings.colored_bands, colored_bands) && { colored_bands }),
  };
};
