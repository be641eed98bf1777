import { useLayoutEffect, useRef, useState } from 'react';
import {
  type GestureResponderEvent,
  PanResponder,
  type PanResponderGestureState,
  Platform,
  type ViewStyle,
} from 'react-native';

/** A finger that travels less than this has pressed, not dragged. */
const SMALLEST_DRAG = 5;

interface Drag {
  disabled: boolean;
  /** The control is turned a quarter turn anticlockwise: its right end is up. */
  vertical?: boolean;
  /** Whether a finger that comes down there drags from the first moment. */
  grabs?: (event: GestureResponderEvent) => boolean;
  /** Travels are counted from where the finger came down, positive towards the right end. */
  onStart: (event: GestureResponderEvent, travel: number) => void;
  onTravel: (travel: number) => void;
  onRelease: (travel: number) => void;
  /** Something else took the finger away before it was lifted. */
  onLost: () => void;
}

/**
 * Follows a finger that travels along a control. One that travels across it is left to the list in which the control
 * stands, and one that only presses to the pressable inside.
 */
export const useDrag = (drag: Drag) => {
  const latest = useRef(drag);
  useLayoutEffect(() => {
    latest.current = drag;
  });
  const [handlers] = useState(() => {
    const along = ({ dx, dy }: PanResponderGestureState) => (latest.current.vertical ? -dy : dx);
    const across = ({ dx, dy }: PanResponderGestureState) => (latest.current.vertical ? dx : dy);
    // The responder counts from where it takes the finger over.
    let before = 0;
    return PanResponder.create({
      onStartShouldSetPanResponderCapture: (event) => {
        before = 0;
        return !latest.current.disabled && latest.current.grabs?.(event) === true;
      },
      onMoveShouldSetPanResponder: (_event, gesture) => {
        before = along(gesture);
        const travel = Math.abs(before);
        return !latest.current.disabled && travel >= SMALLEST_DRAG && travel >= Math.abs(across(gesture));
      },
      onPanResponderGrant: (event) => {
        latest.current.onStart(event, before);
        if (before) latest.current.onTravel(before);
      },
      onPanResponderMove: (_event, gesture) => latest.current.onTravel(before + along(gesture)),
      onPanResponderRelease: (_event, gesture) => latest.current.onRelease(before + along(gesture)),
      onPanResponderTerminate: () => latest.current.onLost(),
      onPanResponderTerminationRequest: () => false,
    }).panHandlers;
  });
  return handlers;
};

/** What a surface needs so that a browser neither scrolls nor selects text while a finger travels along it. */
export const createDragGround = (vertical: boolean): ViewStyle => {
  const ground = {
    cursor: 'pointer',
    touchAction: vertical ? 'pan-x' : 'pan-y',
    userSelect: 'none',
  } as const;
  return Platform.OS === 'web' ? ground : {};
};
