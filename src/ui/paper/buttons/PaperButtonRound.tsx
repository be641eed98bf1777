/*
 * Draws a pill-shaped button with an optional picture before a label of one line. It is outlined
 * by default and filled when inverse, and the disabled look replaces either, because it follows
 * them in the style lists. The caller's containerStyle and textStyle come last and win over all of
 * these.
 */
import {
  Image,
  type ImageSourcePropType,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { PaperText } from '../text/PaperText';
import type { ComposedTheme } from '../theme/composedTheme';
import { type ThemedStyles, withThemedStyles } from '../theme/withTheme';
import { PaperRectRipple, type PaperRectRippleProps } from '../touch/PaperRectRipple';

interface PaperButtonRoundProps extends Pick<PaperRectRippleProps, 'onPress' | 'disabled' | 'testID'> {
  text?: string;
  /** Filled: the chosen one of a group, or the main action of a screen. */
  inverse?: boolean;
  /** A picture before the label. */
  iconImageSrc?: ImageSourcePropType;
  containerStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/**
 * The radius of 20 is half the height of 40, which makes the ends half circles at any greater
 * width; a caller that changes the height has to change the radius too. The label is held to 70%
 * of the width, so a long one is cut short and leaves room for the picture.
 */
const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    box: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      height: 40,
      borderRadius: 20,
      borderWidth: 1,
      borderColor: colors.primary,
      backgroundColor: colors.background,
    },
    filled: { backgroundColor: colors.primary },
    disabled: { borderColor: colors.disabled, backgroundColor: colors.disabled },
    label: { maxWidth: '70%', marginHorizontal: 4, color: colors.primary },
    light: { color: colors.white },
    muted: { color: colors.textSecondary },
    picture: { width: 23, height: 23, alignItems: 'center', justifyContent: 'center' },
    image: { width: '100%', height: '100%' },
  });

export const PaperButtonRound = withThemedStyles(createStyles)(function PaperButtonRound({
  theme: _theme,
  styles,
  text,
  inverse = false,
  iconImageSrc,
  disabled,
  containerStyle,
  textStyle,
  ...touchable
}: PaperButtonRoundProps & ThemedStyles<ReturnType<typeof createStyles>>) {
  // When inverse and disabled are both set, the label is given white and then textSecondary, and
  // the later one shows.
  return (
    <PaperRectRipple
      {...touchable}
      disabled={disabled}
      style={[styles.box, inverse && styles.filled, disabled && styles.disabled, containerStyle]}
    >
      {iconImageSrc ? (
        <View style={styles.picture}>
          <Image source={iconImageSrc} resizeMode="contain" style={styles.image} />
        </View>
      ) : null}
      <PaperText
        numberOfLines={1}
        suppressHighlighting
        style={[styles.label, inverse && styles.light, disabled && styles.muted, textStyle]}
      >
        {text}
      </PaperText>
    </PaperRectRipple>
  );
});
