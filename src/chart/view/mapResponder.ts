import { useRef, useState } from 'react';
import { PanResponder, type PanResponderGestureState } from 'react-native';

export interface ResponderCallbacks {
  /** Follows fingers over the map; decided once, when the map is made. */
  panResponderEnabled?: boolean;
  onPanResponderGrant?: (gesture: PanResponderGestureState) => void;
  onPanResponderMove?: (gesture: PanResponderGestureState) => void;
  /** The fingers have gone, or something else has taken them. */
  onPanResponderRelease?: (gesture: PanResponderGestureState) => void;
}

const always = () => true;

/** Hears every finger on the map without taking the map from it. */
export const useMapResponder = (callbacks: ResponderCallbacks) => {
  const latest = useRef(callbacks);
  latest.current = callbacks;
  const [handlers] = useState(() => {
    const tell =
      (name: 'onPanResponderGrant' | 'onPanResponderMove' | 'onPanResponderRelease') =>
      (_event: unknown, gesture: PanResponderGestureState) => {
        const reported = { ...gesture };
        requestAnimationFrame(() => latest.current[name]?.(reported));
      };
    return callbacks.panResponderEnabled
      ? PanResponder.create({
          onStartShouldSetPanResponder: always,
          onStartShouldSetPanResponderCapture: always,
          onMoveShouldSetPanResponder: always,
          onMoveShouldSetPanResponderCapture: always,
          onPanResponderTerminationRequest: always,
          onShouldBlockNativeResponder: () => false,
          onPanResponderGrant: tell('onPanResponderGrant'),
          onPanResponderMove: tell('onPanResponderMove'),
          onPanResponderRelease: tell('onPanResponderRelease'),
          onPanResponderTerminate: tell('onPanResponderRelease'),
        }).panHandlers
      : undefined;
  });
  return handlers;
};
