import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

interface Props {
  color: string;
  /** The centre, from the layer's upper left corner. */
  x: number;
  y: number;
  radius: number;
  /** The finger has left: the wave fades while it goes on growing. */
  released: boolean;
  onFaded: () => void;
}

const GROWTH = { duration: 220, easing: Easing.out(Easing.quad) };
const FADING = { duration: 260 };

export const RippleWave = ({ color, x, y, radius, released, onFaded }: Props) => {
  const scale = useSharedValue(0.2);
  const opacity = useSharedValue(1);

  useEffect(() => {
    scale.value = withTiming(1, GROWTH);
  }, [scale]);

  useEffect(() => {
    if (!released) return;
    opacity.value = withTiming(0, FADING, (finished) => {
      if (finished) scheduleOnRN(onFaded);
    });
  }, [released, opacity, onFaded]);

  const motion = useAnimatedStyle(
    () => ({ opacity: opacity.value, transform: [{ scale: scale.value }] }),
    [opacity, scale],
  );
  const circle = {
    left: x - radius,
    top: y - radius,
    width: 2 * radius,
    height: 2 * radius,
    borderRadius: radius,
    backgroundColor: color,
  };
  return <Animated.View style={[styles.wave, circle, motion]} />;
};

const styles = StyleSheet.create({ wave: { position: 'absolute' } });
