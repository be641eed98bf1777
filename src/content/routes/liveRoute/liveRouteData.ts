import type { RootState } from '@/core/store/types';

/** How far the boat is along the route that it follows. */
export interface LiveRouteData {
  /** Metres to the end. */
  distanceToDest: number;
  /** Seconds to the end. */
  timeToDest: number;
  /** Degrees; not after the last waypoint. */
  courseToWaypoint?: number;
}

/** Null while no route is followed. Following one isn't built yet. */
export const getLiveRouteData = (_state: RootState): LiveRouteData | null => null;
