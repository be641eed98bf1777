/*
 * Turns a loading icon without end, one round in 600 ms, by a shared value that Reanimated
 * animates.
 */
import { useEffect } from 'react';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { PaperIcon } from '../icons/PaperIcon';

interface SpinnerProps {
  color?: string;
  size?: number;
  /** Draws nothing. */
  disabled?: boolean;
}

const TURN = { duration: 600, easing: Easing.linear };

/**
 * Apart from `Spinner` so that a disabled one mounts no hooks and runs no animation.
 */
const Turning = ({ color, size }: { color: string; size: number }) => {
  const turned = useSharedValue(0);
  useEffect(() => {
    // −1 repeats without end. Each round starts again from 0, which looks the same as 360, so
    // nothing jumps.
    turned.value = withRepeat(withTiming(360, TURN), -1);
    return () => cancelAnimation(turned);
  }, [turned]);
  const motion = useAnimatedStyle(() => ({ transform: [{ rotate: `${turned.value}deg` }] }), [turned]);
  return (
    <Animated.View role="progressbar" style={[{ width: size, height: size }, motion]}>
      <PaperIcon name="loading" size={size} color={color} />
    </Animated.View>
  );
};

export const Spinner = ({ color = '#fff', size = 30, disabled = false }: SpinnerProps) =>
  disabled ? null : <Turning color={color} size={size} />;
