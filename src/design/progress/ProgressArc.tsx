/*
 * Draws a ring as two equal circles, a full track and over it a single dash whose visible part
 * follows the share, without a React render for each step.
 */
import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedProps } from 'react-native-reanimated';
import Svg, { Circle } from 'react-native-svg';

const AnimatedCircle = Animated.createAnimatedComponent(Circle);

interface Props {
  diameter: number;
  width: number;
  /** From 0 to 1, clockwise from the top. */
  share: SharedValue<number>;
  color: string;
  trackColor: string;
}

export const ProgressArc = ({ diameter, width, share, color, trackColor }: Props) => {
  // A stroke lies half on each side of its path: 48 across and 4 wide gives a radius of 22, and
  // the outer edge just meets the box.
  const radius = (diameter - width) / 2;
  const length = 2 * Math.PI * radius;
  // At 0 the dash is shifted out by its whole length, at 0.25 by three quarters, at 1 not at all.
  const covered = useAnimatedProps(() => ({ strokeDashoffset: length * (1 - share.value) }), [share, length]);
  const ring = { cx: diameter / 2, cy: diameter / 2, r: radius, strokeWidth: width, fill: 'none' };
  return (
    <Svg width={diameter} height={diameter} style={styles.fromTop}>
      <Circle {...ring} stroke={trackColor} />
      <AnimatedCircle {...ring} stroke={color} strokeDasharray={length} animatedProps={covered} />
    </Svg>
  );
};

// A circle is drawn from its right side on.
const styles = StyleSheet.create({ fromTop: { transform: [{ rotate: '-90deg' }] } });
