import { logWarning } from '@/app/liveLog/liveLog';
import type { AppThunk } from '@/app/store/types';

export const notBuilt = (what: string): AppThunk => {
  return () => logWarning(`Offline charts aren't built yet: ${what}`);
};
