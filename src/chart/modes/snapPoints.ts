import { platform } from '@/platform';

/** Where the bottom sheet can rest, by the names that the overlay modes use. */
export enum BottomSheetPositionKey {
  COVER = 'COVER',
  TOP = 'TOP',
  PEEK = 'PEEK',
  BOTTOM = 'BOTTOM',
}

interface Insets {
  bottom: number;
}

/** Lowest first: points from the lower edge, or a share of the container's height. */
export type SnapPoint = number | string;

const PEEK = 265;
/** By how much a bar of large buttons is higher than the tabs, above which the lowest sheet shows its title. */
const HIGH_BAR = 22;

const landscapePoints = (isTablet: boolean, insets: Insets | undefined, more: number): SnapPoint[] => {
  const bottom = 140 + more + (insets?.bottom ? insets.bottom - 15 : 0);
  return [bottom, isTablet ? PEEK : bottom, platform().device.os === 'ios' ? '90%' : '100%'];
};

export const getSnapPoints = (
  isLandscape: boolean,
  isTablet: boolean,
  canCover: boolean,
  insets?: Insets,
  hasHighBar = false,
): SnapPoint[] => {
  const more = hasHighBar ? HIGH_BAR : 0;
  return isLandscape
    ? landscapePoints(isTablet, insets, more)
    : [130 + more + (insets?.bottom ?? 0), PEEK, '66%', ...(canCover ? ['100%'] : [])];
};

const ORDER: (string | undefined)[] = [
  BottomSheetPositionKey.BOTTOM,
  BottomSheetPositionKey.PEEK,
  BottomSheetPositionKey.TOP,
  BottomSheetPositionKey.COVER,
];
const PEEK_INDEX = ORDER.indexOf(BottomSheetPositionKey.PEEK);
/** A mode that names no point, or none that there is, begins at the peek. */
export const getInitialSnapIndex = (key?: string): number => {
  const index = ORDER.indexOf(key);
  return index < 0 ? PEEK_INDEX : index;
};

const COVER_INDEX = ORDER.indexOf(BottomSheetPositionKey.COVER);

interface Surroundings {
  isLandscape: boolean;
  /** The longer side. */
  screenHeight: number;
  /** Of what stands at the top of the chart. */
  topPartHeight: number;
}

/**
 * By how much the camera has to rise for a sheet that rests at a point. Nothing where the sheet stands beside the
 * chart, or covers all of it and will come down again.
 */
export const getSheetOffset = (
  points: SnapPoint[],
  index: number,
  { isLandscape, screenHeight, topPartHeight }: Surroundings,
): number | undefined => {
  const point = points[index];
  if (isLandscape || index >= COVER_INDEX || point === undefined) {
    return undefined;
  }
  const height = typeof point === 'number' ? point : (Number.parseFloat(point) / 100) * screenHeight;
  return height - topPartHeight;
};

export const animationSpringConfig = {
  damping: 18,
  overshootClamping: true,
  mass: 1,
  stiffness: 121.6,
  restSpeedThreshold: 1,
  restDisplacementThreshold: 1,
};
