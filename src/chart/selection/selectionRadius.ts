import type { Position } from '@/measures/geodesy';
import { isNumeric } from '@/measures/validators';
import { MAX_SELECTION_PADDING } from './featureKinds';

/** The n-th term of a progression that halves. */
export const getGeometricProgressionResult = (n: number, first: number) => first / 2 ** (n - 1);

/** How far around a press the chart is searched, in metres, and how detailed it is there. */
export const getSelectionRadius = (zoom: number) => {
  const level = Math.round(zoom);
  return { level, padding: getGeometricProgressionResult(level, MAX_SELECTION_PADDING) };
};

export const isValidPositionPoints = (value: unknown): value is Position =>
  Array.isArray(value) && value.length === 2 && value.every(isNumeric);
