import { isNumeric } from '@/measures/validators';
import { MAX_SELECTION_PADDING } from './featureKinds';
import type { Position } from './selectedItem';

/** The n-th term of a progression that halves. */
export const getGeometricProgressionResult = (n: number, first: number) => first / 2 ** (n - 1);

/** How far around a press the chart is searched, in metres, and how detailed it is there. */
export const getSelectionRadius = (zoom: number) => {
  const level = Math.round(zoom);
  return { level, padding: getGeometricProgressionResult(level, MAX_SELECTION_PADDING) };
};

export const isValidPositionPoints = (value: unknown): value is Position =>
  Array.isArray(value) && value.length === 2 && value.every(isNumeric);
