import type { AppThunk } from '@/core/store/types';

/**
 * Ends what goes on using the position after a sign-out, and then does what follows; the user is asked first,
 * unless it is silent. Nothing goes on yet: this version neither records tracks nor watches an anchor.
 */
export const closeLocationService =
  (whenClosed: () => void, _isSilent = false): AppThunk =>
  () =>
    whenClosed();
