import { useState } from 'react';
import { getDistanceForCoordinates, type Position } from '@/measures/geodesy';

/** Kilometres. */
const FAR = 20;

/**
 * The place whose forecast serves a point. A boat that sails, and the middle of the chart, keep theirs until they are
 * far away from it; a point that somebody has `chosen` has its own.
 */
export const useForecastPlace = (point: Position | undefined, isChosen = false) => {
  const [held, setHeld] = useState(point);
  const isNear = !isChosen && held && point && getDistanceForCoordinates([held, point]) <= FAR;
  const place = isNear ? held : point;
  if (place !== held) {
    setHeld(place);
  }
  return place;
};
