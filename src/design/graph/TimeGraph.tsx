import { type ReactNode, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import { useFocusRing } from '../touch/focusRing';
import { drawnAround, type GraphFrame, GraphFrameProvider } from './graphFrame';
import { cursorOf, lengthOf, type TimeWindow, withLength } from './timeWindow';
import { useGraphHand } from './useGraphHand';

interface Props {
  width: number;
  height: number;
  padding?: Partial<GraphFrame['padding']>;
  /** What is shown. The owner keeps it: graphs with one window move together. */
  window: TimeWindow;
  /** Where the cursor, the window's middle, may go: from the first to the last measurement, mostly. */
  reach?: TimeWindow;
  /** At most so much can be zoomed in, in milliseconds. */
  smallestWindow?: number;
  canZoom?: boolean;
  /** Called for each movement of the hand. A graph without it stands still. */
  onWindowChange?: (window: TimeWindow) => void;
  /** The hand has let go. */
  onRelease?: (window: TimeWindow) => void;
  /** The lowest and the highest value: see `valuesOf`. */
  values: readonly [number, number];
  /** Points that stay free above the highest value and below the lowest. */
  room?: number;
  /** For screen readers: what it shows, and what is at the cursor. */
  accessibilityLabel?: string;
  'aria-valuetext'?: string;
  /** Lines, areas, axes and markers. The first lies lowest. */
  children: ReactNode;
}

/** Around what lasted no time, in milliseconds. */
const A_MINUTE = 60_000;
const NO_PADDING = { top: 0, left: 0, right: 0, bottom: 0 };

/** The frame of a graph over time, in which `GraphLine` and the others draw. */
export const TimeGraph = ({
  width,
  height,
  padding,
  window: shown,
  reach = shown,
  smallestWindow = 0,
  canZoom = true,
  onWindowChange,
  onRelease,
  values,
  room = 0,
  children,
  ...texts
}: Props) => {
  const ring = useFocusRing();
  const window = withLength(shown, A_MINUTE);
  const around = { ...NO_PADDING, ...padding };
  const plot = {
    width: Math.max(1, width - around.left - around.right),
    height: Math.max(1, height - around.top - around.bottom),
  };
  const scale = plot.width / lengthOf(window);
  const [lowest, highest] = values;
  const heightOf = useMemo(() => {
    const usable = plot.height - 2 * room;
    return (value: number) => room + (1 - (value - lowest) / (highest - lowest)) * usable;
  }, [plot.height, room, lowest, highest]);
  const { gesture, handles } = useGraphHand({
    window,
    reach,
    smallestWindow,
    canZoom,
    scale,
    onWindowChange,
    onRelease,
  });

  const frame = { ...plot, padding: around, window, drawn: drawnAround(window), scale, values, heightOf };
  const drawing = (
    <GraphFrameProvider value={frame}>
      <View style={[styles.plot, { left: around.left, top: around.top }, plot]}>{children}</View>
    </GraphFrameProvider>
  );
  if (!onWindowChange) {
    return (
      <View accessibilityLabel={texts.accessibilityLabel} role="img" style={{ width, height }}>
        {drawing}
      </View>
    );
  }
  return (
    <GestureDetector gesture={gesture} touchAction="pan-y">
      <View
        {...texts}
        {...handles}
        accessible
        role="slider"
        aria-valuemin={reach.from}
        aria-valuemax={reach.to}
        aria-valuenow={cursorOf(window)}
        tabIndex={0}
        onFocus={ring.onFocus}
        onBlur={ring.onBlur}
        style={[styles.ground, ring.style, { width, height }]}
      >
        {drawing}
      </View>
    </GestureDetector>
  );
};

const styles = StyleSheet.create({
  // What is drawn outside the plot is no longer the graph's.
  ground: { overflow: 'hidden', userSelect: 'none' },
  plot: { position: 'absolute' },
});
