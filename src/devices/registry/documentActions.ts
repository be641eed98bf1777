import { createAction } from '@reduxjs/toolkit';

/** Forgets which documents were read last: in another language there are others. */
export const resetRecentDocs = createAction('CONNECTED_DEVICES/RESET_RECENT_DOCS');

/** Has the guides to the user's chartplotter brought to the phone, to be read at sea. */
export const triggerDownloadQZRDocumentation = createAction(
  'DOCUMENTATION/TRIGGER_DOWNLOAD_QZR_DOCUMENTATION',
);
