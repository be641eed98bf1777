/** The shorter side, in points, from which a window has room for a tablet's layout. */
const TABLET_WIDTH = 600;

export const hasTabletsRoom = ({ width, height }: { width: number; height: number }) =>
  Math.min(width, height) >= TABLET_WIDTH;
