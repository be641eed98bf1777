/*
 * Draws a colour as a disc within a ring and hands the same string to onSelect when pressed. It
 * keeps no selection of its own.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { ComposedTheme } from '../theme/composedTheme';
import { type ThemedStyles, withThemedStyles } from '../theme/withTheme';
import { DimmingTouchable } from '../touch/PaperTouchableOpacity';

interface PaperRoundColorButtonProps {
  color: string;
  onSelect: (color: string) => void;
  /** Of the ring around the colour: a border colour marks the chosen one. */
  highlightedBorderStyle?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  testID?: string;
}

/**
 * The ring has its border even when unmarked, only transparent, so marking it moves nothing.
 * Inside it 62 - 2 × 3 = 56 is left, a gap of 4 around the disc of 48.
 */
const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    ring: {
      width: 62,
      height: 62,
      borderRadius: 31,
      borderWidth: 3,
      borderColor: 'transparent',
      alignItems: 'center',
      justifyContent: 'center',
    },
    disc: { width: 48, height: 48, borderRadius: 24 },
    outlined: { borderWidth: 2, borderColor: colors.border },
  });

/** One colour of several to choose from. */
export const PaperRoundColorButton = withThemedStyles(createStyles)(function PaperRoundColorButton({
  theme,
  styles,
  color,
  onSelect,
  highlightedBorderStyle,
  containerStyle,
  testID,
}: PaperRoundColorButtonProps & ThemedStyles<ReturnType<typeof createStyles>>) {
  // White would vanish on a light background, so it gets an outline. The text is compared exactly,
  // so the colour has to be written in capitals for this.
  const isLost = color === '#FFFFFF' && !theme.dark;
  return (
    <DimmingTouchable
      accessibilityLabel={color}
      testID={testID}
      style={[styles.ring, highlightedBorderStyle, containerStyle]}
      onPress={() => onSelect(color)}
    >
      <View style={[styles.disc, { backgroundColor: color }, isLost && styles.outlined]} />
    </DimmingTouchable>
  );
});
