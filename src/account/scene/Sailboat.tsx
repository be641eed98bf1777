/*
 * Draws a boat as vector paths in a 100 by 100 box and rocks it with a single shared value. The
 * effect drives that value while the boat moves, and the animated style turns it into a shift and
 * a tilt without rendering again.
 */
import { memo, useEffect } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { Path, Svg } from 'react-native-svg';

interface Props {
  size: number;
  sail: string;
  hull: string;
  isMoving: boolean;
  style?: StyleProp<ViewStyle>;
}

const NOD = { duration: 2600, easing: Easing.inOut(Easing.sin) };

/** Nods on the swell while it moves. */
export const Sailboat = memo(function Sailboat({ size, sail, hull, isMoving, style }: Props) {
  const nod = useSharedValue(0);
  useEffect(() => {
    if (isMoving) {
      // Swings between where the value stood and the target: from rest that is 0 and 1, and a boat
      // stopped at 0.4 swings between 0.4 and -1.
      nod.value = withRepeat(withTiming(nod.value > 0 ? -1 : 1, NOD), -1, true);
    }
    return () => cancelAnimation(nod);
  }, [isMoving, nod]);
  // At 1 the boat sits 2 points lower and leans 2 degrees clockwise.
  const nodding = useAnimatedStyle(
    () => ({ transform: [{ translateY: 2 * nod.value }, { rotate: `${2 * nod.value}deg` }] }),
    [nod],
  );

  return (
    <Animated.View style={[style, nodding]}>
      <Svg width={size} height={size} viewBox="0 0 100 100">
        <Path d="M49 4C64 24 74 48 77 74H49Z" fill={sail} />
        <Path d="M45 16C42 40 34 60 21 74H45Z" fill={sail} opacity={0.8} />
        <Path d="M46.2 2h1.8v78h-1.8Z" fill={hull} />
        <Path d="M10 79H90C86 89 79 96 70 98H26C18 95 12 88 10 79Z" fill={hull} />
      </Svg>
    </Animated.View>
  );
});
