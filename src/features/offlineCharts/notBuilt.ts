import { logWarning } from '@/core/liveLog/liveLog';
import type { AppThunk } from '@/core/store/types';

export const notBuilt = (what: string): AppThunk => {
  return () => logWarning(`Offline charts aren't built yet: ${what}`);
};
