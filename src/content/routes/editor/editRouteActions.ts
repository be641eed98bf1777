import { createAction } from '@reduxjs/toolkit';

/** Empties the route editor. */
export const reset = createAction('EDIT_ROUTE/RESET');

/** Leaves the route editor, though the route isn't saved. */
export const closeRoutingWithConfirmationSuccess = createAction(
  'ROUTE/CLOSE_ROUTING_WITH_CONFIMATION_SUCCESS',
);

/** Forgets the route that was drawn. */
export const resetState = createAction('AUTO_MANUAL_ROUTE/RESET_STATE');
