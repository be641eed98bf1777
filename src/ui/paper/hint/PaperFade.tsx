import { type ReactNode, useEffect, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

export interface PaperFadeProps {
  visible: boolean;
  /** Fades in as well when it is visible from the start. */
  initialFadeIn?: boolean;
  /** Before each fade, in milliseconds. */
  delay?: number;
  /** Of each fade, in milliseconds. */
  duration?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Fades its content in and out. Faded out, the content is gone. */
export const PaperFade = ({
  visible,
  initialFadeIn = false,
  delay = 0,
  duration,
  style,
  children,
}: PaperFadeProps) => {
  const opacity = useSharedValue(visible && !initialFadeIn ? 1 : 0);
  const [isShown, setShown] = useState(visible);
  if (visible && !isShown) setShown(true);

  useEffect(() => {
    const fade = withTiming(visible ? 1 : 0, { duration: duration || 300 }, (finished) => {
      if (finished) scheduleOnRN(setShown, visible);
    });
    opacity.value = withDelay(delay, fade);
    return () => cancelAnimation(opacity);
  }, [visible, delay, duration, opacity]);

  const fading = useAnimatedStyle(() => ({ opacity: opacity.value }), [opacity]);
  return <Animated.View style={[isShown && style, fading]}>{isShown ? children : null}</Animated.View>;
};
