/*
 * Reads from the store which depth shading option is in use, and whether the remote configuration
 * switches its colours on.
 */
import { createSelector } from '@reduxjs/toolkit';
import { DEPTH_SHADING_COLORS, ENABLED } from '@/app/remoteFlags/flags';
import { getRemoteScreenConfig } from '@/app/remoteFlags/remoteFlags';
import { getDepthShadingSetting } from '@/app/settings/selectors';
import type { RootState } from '@/app/store/types';
import { getOptionInUse } from './presets';

/**
 * Memoized: getOptionInUse runs again only when the setting changes.
 */
export const getSelectedDepthShadingPalette = createSelector(getDepthShadingSetting, getOptionInUse);

/**
 * Any value but ENABLED counts as off.
 */
export const getIsDepthShadingColorsAvailable = (state: RootState) =>
  getRemoteScreenConfig(state)[DEPTH_SHADING_COLORS] === ENABLED;
