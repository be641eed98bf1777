import { type Bounds, boundsOf, type Size } from '@/chart/camera/viewport';
import { project, unproject } from '@/measures/geodesy/mercator';
import { OFFLINE_CHARTS } from './offlinePack';

// The square over the chart in which an area is chosen, and in whose place a chosen one is shown.

/** The map's part of a screen, in points. */
export interface Surface extends Size {
  isLandscape: boolean;
  isTablet: boolean;
  /** Points of its left that the sheet covers: none on an upright phone. */
  covered: number;
}

const { MAP_PADDING, MIN_ZOOM_LEVEL_PHONE, MIN_ZOOM_LEVEL_TABLET } = OFFLINE_CHARTS;

/** In landscape the sheet lies over the left of the map. */
export const getDownloadAreaSize = ({ isLandscape, width, height, covered }: Surface): number => {
  const padding = 2 * MAP_PADDING;
  if (!isLandscape) {
    return width - padding;
  }
  const besideSheet = width - covered - padding;
  return width >= height ? Math.min(height - padding, besideSheet) : height - covered - padding;
};

export const getMarginLeft = (surface: Surface): number => {
  if (!surface.isLandscape) {
    return MAP_PADDING;
  }
  const free = surface.width - surface.covered - getDownloadAreaSize(surface);
  return surface.covered + (surface.isTablet ? 0 : MAP_PADDING) + free / 2;
};

export const getMarginTop = (surface: Surface): number =>
  surface.isLandscape || surface.isTablet ? MAP_PADDING : (surface.height - getDownloadAreaSize(surface)) / 2;

/** Over the date line, the west lies below -180. */
const cornersOf = (bounds: Bounds): Bounds => {
  const [[west, south], [east, north]] = boundsOf(bounds);
  const turn = east > 180 ? 360 : 0;
  return [
    [west - turn, south],
    [east - turn, north],
  ];
};

/** What of the earth lies under the frame, when the whole map shows these bounds. */
export const getBoundsFromArea = (visible: Bounds, surface: Surface): Bounds => {
  const { width, height } = surface;
  const side = getDownloadAreaSize(surface);
  const [left, top] = [getMarginLeft(surface), getMarginTop(surface)];
  const [southWest, northEast] = cornersOf(visible);
  const [x1, y2] = project(...southWest);
  const [x2, y1] = project(...northEast);
  const across = (points: number) => x1 + (x2 - x1) * (points / width);
  const down = (points: number) => y1 + (y2 - y1) * (points / height);
  return [unproject(across(left), down(top + side)), unproject(across(left + side), down(top))];
};

/** What the whole map has to be fitted to, so that the area is as wide as the frame, and in its place. */
export const getInitialBounds = (area: Bounds, surface: Surface): Bounds => {
  const side = getDownloadAreaSize(surface);
  const [left, top] = [getMarginLeft(surface), getMarginTop(surface)];
  const [southWest, northEast] = cornersOf(area);
  const [x1, y1] = project(...southWest);
  const [x2, y2] = project(...northEast);
  const [kx, ky] = [(x2 - x1) / side, (y1 - y2) / side];
  return [
    unproject(x1 - left * kx, y1 - top * ky),
    unproject(x2 + (surface.width - left - side) * kx, y2 + top * ky),
  ];
};

/** The closest whole zoom at which a view shows the rectangle, roughly. */
export const calculateZoomLevel = ([first, second]: Bounds, { width, height }: Size): number => {
  const [across, up] = [Math.abs(second[0] - first[0]), Math.abs(second[1] - first[1])];
  const span = up / across >= height / width ? up : across;
  return Math.round(Math.log2(Math.max(width, height) / (span * 3)));
};

/** The same meridian from -180 up to 180, without digits that only come from the calculation. */
export const normalizeLongitude = (longitude: number): number => {
  const [, decimals = ''] = String(longitude).split('.');
  const turned = ((((longitude + 180) % 360) + 360) % 360) - 180;
  return Number(turned.toFixed(Math.min(decimals.length, 100)));
};

export const ErrorReason = { Zoom: 'zoom_error' } as const;
interface AreaError {
  reason: (typeof ErrorReason)[keyof typeof ErrorReason];
}

/** What keeps an area from being downloaded. */
export const validateArea = (zoom = 0, isTablet = false): AreaError | undefined =>
  zoom < (isTablet ? MIN_ZOOM_LEVEL_TABLET : MIN_ZOOM_LEVEL_PHONE) ? { reason: ErrorReason.Zoom } : undefined;
