import { createAction } from '@reduxjs/toolkit';

/** The editor of routes takes the typed position, or goes back to the other ways of choosing a point. */
export const selectSBC = createAction('ROUTE_EDIT_LOCATION_SBC/SELECT_SBC');
export const onBack = createAction('ROUTE_EDIT_LOCATION_SBC/ON_BACK');
