import { createAction } from '@reduxjs/toolkit';
import type { User } from './user';

/** The account took over a change to the boat that nearby users see. */
export const putBoatInfoSuccess = createAction('RADAR/PUT_BOAT_INFO_SUCCESS', (user: User) => ({
  payload: { user },
}));
