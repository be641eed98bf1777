import type { RootState } from '@/core/store/types';

/** A unit that answers on the network that the phone has joined. */
export interface DetectedMfd {
  /** Its network address. */
  IP: string;
  Name: string;
}

const NONE: readonly DetectedMfd[] = [];

/** Chartplotters of the newer platform. The monitor that finds them isn't built yet. */
export const getMfdMonitorDetectedZorvik = (_state: RootState) => NONE;
