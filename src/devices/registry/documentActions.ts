import { createAction } from '@reduxjs/toolkit';

/** Forgets which documents were read last: in another language there are others. */
export const resetRecentDocs = createAction('CONNECTED_DEVICES/RESET_RECENT_DOCS');
