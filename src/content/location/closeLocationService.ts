import type { AppThunk } from '@/app/store/types';

/**
 * Ends what goes on using the position after a sign-out, and then does what follows. Nothing does yet: this
 * version neither records tracks nor watches an anchor.
 */
export const closeLocationService =
  (whenClosed: () => void): AppThunk =>
  () =>
    whenClosed();
