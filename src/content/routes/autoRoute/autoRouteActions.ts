import { createAction } from '@reduxjs/toolkit';

/** Ends automatic routing and forgets what it has computed. */
export const deactivateAutoRouteMode = createAction('AUTO_ROUTE/DEACTIVATE_AUTO_ROUTE_MODE');
