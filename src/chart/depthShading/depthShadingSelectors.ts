import { createSelector } from '@reduxjs/toolkit';
import { DEPTH_SHADING_COLORS, ENABLED } from '@/core/remoteFlags/flags';
import { getRemoteScreenConfig } from '@/core/remoteFlags/remoteFlags';
import { getDepthShadingSetting } from '@/core/settings/selectors';
import type { RootState } from '@/core/store/types';
import { getOptionInUse } from './presets';

export const getSelectedDepthShadingPalette = createSelector(getDepthShadingSetting, getOptionInUse);

export const getIsDepthShadingColorsAvailable = (state: RootState) =>
  getRemoteScreenConfig(state)[DEPTH_SHADING_COLORS] === ENABLED;
