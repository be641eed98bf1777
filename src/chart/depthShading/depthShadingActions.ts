import { createAction } from '@reduxjs/toolkit';
import type { DepthShadingOption } from '@/core/settings/userSettings';

export const types = {
  OPEN_SETTINGS: 'DEPTH_SHADING/OPEN_SETTINGS',
  SWITCH_DEPTH_SHADING_USAGE: 'DEPTH_SHADING/SWITCH_USAGE',
  CHANGE_DEPTH_SHADING_OPTION: 'DEPTH_SHADING/CHANGE_OPTION',
  SAVE_DEPTH_SHADING_OPTION: 'DEPTH_SHADING/SAVE_OPTION',
  DELETE_DEPTH_SHADING_OPTION: 'DEPTH_SHADING/DELETE_OPTION',
  MODIFY_PRESET: 'DEPTH_SHADING/MODIFY_PRESET',
} as const;

export const openDepthShadingSettings = createAction(types.OPEN_SETTINGS);
export const switchDepthShadingUsage = createAction(
  types.SWITCH_DEPTH_SHADING_USAGE,
  (isEnabled: boolean) => ({ payload: { isEnabled } }),
);
export const changeDepthShadingOption = createAction(
  types.CHANGE_DEPTH_SHADING_OPTION,
  (optionIndex: number) => ({ payload: { optionIndex } }),
);
/** An index past the end adds a preset. */
export const saveDepthShadingParams = createAction(
  types.SAVE_DEPTH_SHADING_OPTION,
  (depthShadingOption: DepthShadingOption, modifiedOptionIndex: number) => ({
    payload: { depthShadingOption, modifiedOptionIndex },
  }),
);
export const deleteDepthShadingOption = createAction(
  types.DELETE_DEPTH_SHADING_OPTION,
  (selectedOptionIndex: number) => ({ payload: { selectedOptionIndex } }),
);
/** Opens the editor for a preset, or with their number for a new one. */
export const modifyPreset = createAction(types.MODIFY_PRESET, (selectedOptionIndex: number) => ({
  payload: { selectedOptionIndex },
}));
