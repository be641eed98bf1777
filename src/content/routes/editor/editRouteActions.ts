import { createAction } from '@reduxjs/toolkit';

/** Empties the route editor. */
export const reset = createAction('EDIT_ROUTE/RESET');
