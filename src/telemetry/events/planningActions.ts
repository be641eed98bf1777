import { createAction } from '@reduxjs/toolkit';

// How users come to a route that the router has found. Nothing but analytics listens.

export const planningAutorouteEditViewed = createAction('PLANNING/AUTOROUTE_EDIT_VIEWED');
export const planningAutorouteEdited = createAction('PLANNING/AUTOROUTE_EDITED');
export const planningAutorouteSaved = createAction('PLANNING/AUTOROUTE_SAVED');
