/*
 * Draws a text button on PaperRectRipple, with styles built from the theme. Its look is a list in
 * which later entries win: the box, the fill, the caller's two styles and last the disabled look.
 * The label is layered likewise, so tintColor beats the inverse colour and textStyle beats both.
 */
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { PaperText } from '../text/PaperText';
import type { ComposedTheme } from '../theme/composedTheme';
import { type ThemedStyles, withThemedStyles } from '../theme/withTheme';
import { PaperRectRipple, type PaperRectRippleProps } from '../touch/PaperRectRipple';

/**
 * A least height, not a fixed one: a label of several lines makes the button grow.
 */
export const BUTTON_HEIGHT = 48;

export interface PaperButtonProps
  extends Pick<PaperRectRippleProps, 'onPress' | 'onLongPress' | 'disabled' | 'testID'> {
  text?: string;
  /**
   * Changes only the drawn label; the accessibility label stays as given.
   */
  uppercase?: boolean;
  numberOfLines?: number;
  /** Of the label. */
  tintColor?: string;
  /** A filled button with a light label. */
  inverse?: boolean;
  style?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  /** How the box looks while disabled, in place of a faded button. */
  disabledContainerStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

const createStyles = ({ colors, roundness }: ComposedTheme) =>
  StyleSheet.create({
    box: {
      minHeight: BUTTON_HEIGHT,
      alignItems: 'center',
      justifyContent: 'center',
      padding: 12,
      borderRadius: roundness,
    },
    filled: { backgroundColor: colors.primary },
    faded: { opacity: 0.4 },
    label: {
      fontSize: 16,
      fontWeight: '500',
      letterSpacing: 0.4,
      textAlign: 'center',
      color: colors.primary,
    },
    light: { color: colors.background },
  });

/**
 * The default of disabledContainerStyle reads styles, so styles has to be taken out of the props
 * before it. The theme is taken out too, or it would be spread onto the touchable with the rest.
 */
export const PaperButton = withThemedStyles(createStyles)(function PaperButton({
  theme: _theme,
  styles,
  text = '',
  uppercase = false,
  numberOfLines,
  tintColor,
  inverse = false,
  style,
  containerStyle,
  disabled,
  disabledContainerStyle = styles.faded,
  textStyle,
  ...touchable
}: PaperButtonProps & ThemedStyles<ReturnType<typeof createStyles>>) {
  return (
    <PaperRectRipple
      {...touchable}
      accessibilityLabel={text}
      disabled={disabled}
      style={[
        styles.box,
        inverse && styles.filled,
        style,
        containerStyle,
        disabled && disabledContainerStyle,
      ]}
    >
      <PaperText
        numberOfLines={numberOfLines}
        suppressHighlighting
        style={[styles.label, inverse && styles.light, tintColor && { color: tintColor }, textStyle]}
      >
        {uppercase ? text.toUpperCase() : text}
      </PaperText>
    </PaperRectRipple>
  );
});
