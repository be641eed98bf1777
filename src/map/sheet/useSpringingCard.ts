import { useCallback, useEffect, useRef, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';

const SPRING = { mass: 1, stiffness: 92.64, damping: 25, velocity: 3 };
/** A card that leaves is gone before it has come to rest. */
const LEAVING_TIME = 200;

/** Lets a card spring up from below the screen, and back when it is asked to leave. */
export const useSpringingCard = (onGone: () => void) => {
  const window = useWindowDimensions();
  const [travel] = useState(() => Math.max(window.width, window.height));
  const offset = useSharedValue(travel);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    offset.value = withSpring(0, SPRING);
    return () => clearTimeout(timer.current);
  }, [offset]);

  const leave = useCallback(() => {
    offset.value = withSpring(travel, SPRING);
    timer.current ??= setTimeout(onGone, LEAVING_TIME);
  }, [offset, travel, onGone]);

  const style = useAnimatedStyle(() => ({ transform: [{ translateY: offset.value }] }), [offset]);
  return { style, leave };
};
