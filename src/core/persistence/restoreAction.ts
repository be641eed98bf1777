import { createAction } from '@reduxjs/toolkit';

/** Says that the stored state is back: a record from slice key to what was stored of it. */
export const PERSIST_REHYDRATE = 'persist/REHYDRATE';
export const restored = createAction<Partial<Record<string, unknown>>, typeof PERSIST_REHYDRATE>(
  PERSIST_REHYDRATE,
);
