import { createContext, useContext } from 'react';
import type { TimeWindow } from './timeWindow';

/** How times and values become places. All lengths are in points, from the upper left corner of the plot. */
export interface GraphFrame {
  width: number;
  height: number;
  /** Free around the plot, for the axes. */
  padding: Readonly<Record<'top' | 'left' | 'right' | 'bottom', number>>;
  window: TimeWindow;
  /** What is drawn: more than the window shows, so that a hand only moves the picture. */
  drawn: TimeWindow;
  /** Points for a millisecond. */
  scale: number;
  values: readonly [number, number];
  heightOf: (value: number) => number;
}

const GraphFrameContext = createContext<GraphFrame | undefined>(undefined);
export const GraphFrameProvider = GraphFrameContext.Provider;

export const useGraphFrame = (): GraphFrame => {
  const frame = useContext(GraphFrameContext);
  if (!frame) throw new Error('This belongs into a TimeGraph.');
  return frame;
};

/** A window and a half, beginning at a multiple of half a window: a new one after each half of travel. */
export const drawnAround = ({ from, to }: TimeWindow): TimeWindow => {
  const half = (to - from) / 2;
  const start = Math.floor(from / half) * half;
  return { from: start, to: start + 3 * half };
};
