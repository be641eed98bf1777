import { memo, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { Path, Svg } from 'react-native-svg';

interface Props {
  color: string;
  /** From one crest to the next, in points, like the others. */
  length: number;
  height: number;
  /** What it covers. */
  width: number;
  depth: number;
  /** Milliseconds that one crest takes to the place of the next. */
  duration: number;
  isMoving: boolean;
}

const outline = (length: number, height: number, count: number, depth: number) => {
  const crests = Array.from(
    { length: count },
    () => `q${length / 4} ${-height} ${length / 2} 0t${length / 2} 0`,
  );
  return `M0 ${height}${crests.join('')}V${depth}H0Z`;
};

/** One swell that rolls on for ever: after one length it looks as at the start. */
export const Swell = memo(function Swell({ color, length, height, width, depth, duration, isMoving }: Props) {
  const count = Math.ceil(width / length) + 1;
  const way = useSharedValue(0);

  useEffect(() => {
    if (isMoving) {
      const roll = (rest: number) => withTiming(1, { duration: duration * rest, easing: Easing.linear });
      const again = withSequence(withTiming(0, { duration: 0 }), roll(1));
      // Goes on from where it was stopped, so that nothing jumps.
      way.value = withSequence(roll(1 - way.value), withRepeat(again, -1));
    }
    return () => cancelAnimation(way);
  }, [isMoving, duration, way]);

  const rolling = useAnimatedStyle(
    () => ({ transform: [{ translateX: -length * way.value }] }),
    [length, way],
  );
  return (
    <Animated.View style={[styles.swell, rolling]}>
      <Svg width={count * length} height={depth}>
        <Path d={outline(length, height, count, depth)} fill={color} />
      </Svg>
    </Animated.View>
  );
});

const styles = StyleSheet.create({ swell: { position: 'absolute', left: 0, bottom: 0 } });
