/*
 * Fills a bordered box with a striped pattern in a pale colour and puts an optional caption over
 * it. One random number, drawn when the box is mounted, sets both the hue and the slant, so
 * neighbouring boxes differ while each stays the same over renderings. The pattern is much larger
 * than the box, which cuts off what sticks out.
 */
import { useState } from 'react';
import { Dimensions, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { PaperText } from '../text/PaperText';
import { darken } from '../theme/colorTools';
import { type ThemeProp, withTheme } from '../theme/withTheme';

interface PaperPlaceholderProps {
  text?: string;
  height?: number;
  /** Keeps away from its surroundings. */
  island?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * Ten stripes with gaps as wide as themselves fill the side exactly: 10 × 2 × 60 = 1200. Change
 * the two together with the count in `places`.
 */
const SIDE = 1200;
const STRIPE = 60;
/**
 * Read once, when the module loads. Turning the device later doesn't move the pattern.
 */
const WINDOW = Dimensions.get('window');

/** Every other place, beginning with the first or the second. */
const places = (first: 0 | 1) => Array.from({ length: 10 }, (_, at) => STRIPE * (2 * at + first));

/** Crossing stripes of one pale colour. `random` is from 0 up to 1. */
const Pattern = ({ random }: { random: number }) => {
  // A `random` of 0.25 gives the hue 90.
  const color = `hsl(${360 * random}, 25%, 80%)`;
  const lying = { width: SIDE, height: STRIPE, backgroundColor: darken(color, 0.02) };
  const upright = { width: STRIPE, height: SIDE, backgroundColor: darken(color, 0.04) };
  // The slant runs from 5 to just under 25 degrees, and 0.25 gives 10. The shifts come after the
  // rotation, so they follow the slanted axes. In a window 390 wide, the first is (390 − 1200) / 2
  // = −405.
  const transform = [
    { rotate: `${5 + 20 * random}deg` },
    { translateX: (WINDOW.width - SIDE) / 2 },
    { translateY: (WINDOW.height - SIDE) / 2 },
  ];
  return (
    <View style={[styles.square, { backgroundColor: color, transform }]}>
      {places(1).map((top) => (
        <View key={top} style={[styles.stripe, lying, { top }]} />
      ))}
      {places(0).map((left) => (
        <View key={left} style={[styles.stripe, upright, { left }]} />
      ))}
    </View>
  );
};

/** A box in place of content that doesn't exist yet. */
export const PaperPlaceholder = withTheme(function PaperPlaceholder({
  theme: { colors },
  text,
  height = 100,
  island = false,
  style,
}: PaperPlaceholderProps & ThemeProp) {
  // The function itself is passed, so React calls it for the first rendering alone. Drawing the
  // number in the body would change the pattern with each rendering.
  const [random] = useState(Math.random);
  return (
    <View style={[styles.box, { height, borderColor: colors.grey }, island && styles.island, style]}>
      <Pattern random={random} />
      <PaperText style={styles.caption}>{text}</PaperText>
    </View>
  );
});

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center', borderWidth: 2, overflow: 'hidden' },
  island: { marginHorizontal: 15, marginVertical: 7.5 },
  square: { position: 'absolute', top: 0, left: 0, width: SIDE, height: SIDE, opacity: 0.8 },
  stripe: { position: 'absolute' },
  caption: { fontSize: 20 },
});
