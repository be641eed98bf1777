import type { OverlayStep } from '@/app/shell/backPress';
import type { AppThunk } from '@/app/store/types';

/** Takes a step back over the map. No mode that needs one can be entered yet. */
export const performOverlayStep =
  (step: OverlayStep): AppThunk =>
  () => {
    throw new Error(`The map's overlay modes aren't built yet: ${step}`);
  };
