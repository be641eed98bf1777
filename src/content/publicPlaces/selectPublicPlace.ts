import { logWarning } from '@/app/liveLog/liveLog';
import type { AppThunk } from '@/app/store/types';

/** Selects a public place by its id. Public places aren't built yet, so a link to one is only noted. */
export const selectPublicPlaceById =
  (id: string): AppThunk =>
  () => {
    logWarning(`This version can't show the public place ${id}`);
  };
