/*
 * Turns drags, pinches, keys and screen reader actions into new windows for the owner. The
 * gestures are built once and read `latest` when they fire, so they work with current values
 * without being rebuilt. Each new window is written to `latest` before the owner hears of it, and
 * the owner's next render overwrites it with what it really shows.
 */
import { type KeyboardEvent, useLayoutEffect, useRef, useState } from 'react';
import type { AccessibilityActionEvent } from 'react-native';
import { Gesture } from 'react-native-gesture-handler';
import { lengthOf, moveWindow, scaleWindow, type TimeWindow } from './timeWindow';

interface Hand {
  window: TimeWindow;
  reach: TimeWindow;
  smallestWindow: number;
  canZoom: boolean;
  /** Points for a millisecond. */
  scale: number;
  onWindowChange?: (window: TimeWindow) => void;
  onRelease?: (window: TimeWindow) => void;
}

/** Shares of a window by which keys move it. */
const STEPS: Readonly<Record<string, number>> = {
  ArrowLeft: -0.1,
  ArrowRight: 0.1,
  PageDown: -1,
  PageUp: 1,
  Home: Number.NEGATIVE_INFINITY,
  End: Number.POSITIVE_INFINITY,
};
const ZOOMS: Readonly<Record<string, number>> = { '+': 1.5, '-': 1 / 1.5 };

const ACTIONS = [{ name: 'increment' }, { name: 'decrement' }];

/** Moves the window of a graph by one finger and stretches it by two, or by keys. */
export const useGraphHand = (hand: Hand) => {
  const latest = useRef(hand);
  // Without a dependency list this runs after every render, so the owner has the last word: a
  // window it did not accept is dropped here.
  useLayoutEffect(() => {
    latest.current = hand;
  });

  const [{ gesture, move, zoom, release }] = useState(() => {
    // Two movements may come before the owner has drawn the first.
    const show = (window: TimeWindow) => {
      latest.current = { ...latest.current, window };
      latest.current.onWindowChange?.(window);
    };
    const moveBy = (time: number) => show(moveWindow(latest.current.window, latest.current.reach, time));
    const zoomBy = (scale: number) => {
      const { window, reach, smallestWindow, canZoom } = latest.current;
      if (canZoom) show(scaleWindow(window, reach, scale, smallestWindow));
    };
    const letGo = () => latest.current.onRelease?.(latest.current.window);
    // `changeX` is the way since the last event, so the changes add up. A finger going right
    // brings earlier times, hence the minus: at 4 points an hour, 40 points move the window back
    // by 10 hours.
    const pan = Gesture.Pan()
      .runOnJS(true)
      // Across, it leaves the finger to the list or the sheet around it.
      .activeOffsetX([-5, 5])
      .failOffsetY([-10, 10])
      .onChange(({ changeX }) => moveBy(-changeX / latest.current.scale))
      .onEnd(letGo);
    const pinch = Gesture.Pinch()
      .runOnJS(true)
      .onChange(({ scaleChange }) => zoomBy(scaleChange))
      .onEnd(letGo);
    return { gesture: Gesture.Simultaneous(pan, pinch), move: moveBy, zoom: zoomBy, release: letGo };
  });

  // A key press is a whole movement, so it is released at once. The move must come first, as the
  // release reports the window it left in `latest`. The window needs a length: for Home and End,
  // infinity times 0 would be NaN.
  const step = (windows: number) => {
    move(windows * lengthOf(latest.current.window));
    release();
  };
  const keyboard = {
    onKeyDown: (event: KeyboardEvent) => {
      const windows = STEPS[event.key];
      const stretch = ZOOMS[event.key];
      // Other keys leave before `preventDefault`, so that Tab, for one, still works.
      if (windows === undefined && stretch === undefined) return;
      event.preventDefault();
      if (windows !== undefined) step(windows);
      if (stretch !== undefined) zoom(stretch);
    },
  };
  return {
    gesture,
    handles: {
      ...keyboard,
      accessibilityActions: ACTIONS,
      onAccessibilityAction: ({ nativeEvent }: AccessibilityActionEvent) =>
        step(nativeEvent.actionName === 'increment' ? 0.1 : -0.1),
    },
  };
};
