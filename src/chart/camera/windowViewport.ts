import { Dimensions } from 'react-native';
import type { Coordinates, Position } from '@/measures/geodesy';
import { type Bounds, boundsAround, boundsOf, centerOf, type Size, zoomFor } from './viewport';

// The same for a map that fills the window, unless a size is given. 0 counts as none.

const sizeOf = (width?: number, height?: number): Size => {
  const window = Dimensions.get('window');
  return { width: width || window.width, height: height || window.height };
};

export const getBoundsForPoint = (center: Position, zoom: number, width?: number, height?: number): Bounds =>
  boundsAround(center, zoom, sizeOf(width, height));

export const getZoom = (positions: readonly Coordinates[], width?: number, height?: number): number =>
  zoomFor(boundsOf(positions), sizeOf(width, height));

export const getCenter = (positions: readonly Coordinates[]): Position => centerOf(boundsOf(positions));

export const getZoomForPolygon = ({ coordinates }: { coordinates: readonly Coordinates[][] }): number =>
  getZoom(coordinates.flat());
