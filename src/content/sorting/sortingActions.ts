import { createAction } from '@reduxjs/toolkit';

/** Back to the order in which lists are sorted at first. */
export const resetSorting = createAction('SORTING/RESET');
