/** On which side of its point a box beside a route opens. */
export const AUTO_ROUTE_CALLOUTS_POSITION = {
  TOP_LEFT: 'TOP_LEFT',
  TOP_RIGHT: 'TOP_RIGHT',
  BOTTOM_LEFT: 'BOTTOM_LEFT',
  BOTTOM_RIGHT: 'BOTTOM_RIGHT',
} as const;
export type CalloutPosition = keyof typeof AUTO_ROUTE_CALLOUTS_POSITION;

/**
 * The side that covers neither the route nor what lies in the other direction. Both bearings are degrees clockwise
 * from north, up to 360.
 */
export const computeCalloutPosition = (routeBearing: number, otherBearing: number): CalloutPosition => {
  const isDiagonal = (routeBearing > 0 && routeBearing <= 90) || (routeBearing > 180 && routeBearing <= 270);
  const opposite = routeBearing <= 180 ? routeBearing + 180 : routeBearing - 180;
  const isTurning =
    routeBearing > opposite
      ? otherBearing < routeBearing && otherBearing >= opposite
      : otherBearing > routeBearing && otherBearing <= opposite;
  if (isDiagonal) {
    return isTurning ? 'TOP_LEFT' : 'BOTTOM_RIGHT';
  }
  return isTurning ? 'TOP_RIGHT' : 'BOTTOM_LEFT';
};
