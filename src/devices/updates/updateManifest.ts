import { logWarning } from '@/core/liveLog/liveLog';
import type { AppThunk } from '@/core/store/types';

/** Asks which software there is for the user's devices, unless that was asked a short while ago. */
export const productsUpdateManifest = (): AppThunk => () =>
  logWarning("Software updates aren't built yet: nobody asks which there are");
