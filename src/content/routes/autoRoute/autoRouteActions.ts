import { createAction } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';

/** Ends automatic routing and forgets what it has computed. */
export const deactivateAutoRouteMode = createAction('AUTO_ROUTE/DEACTIVATE_AUTO_ROUTE_MODE');

export const getIsAutoRouteEnabled = (state: RootState) => state.autoRoute.autoRouteMode === true;
