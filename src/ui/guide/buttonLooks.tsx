import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import {
  type ComposedTheme,
  PaperButton,
  PaperButtonRound,
  type ThemedStyles,
  withPreventMultiClick,
  withThemedStyles,
} from '../paper';
import { BUTTON_HEIGHT } from '../paper/buttons/PaperButton';
import { ButtonStyleType, type GuideButton } from './guideButton';

const createStyles = ({ dark, colors }: ComposedTheme) =>
  StyleSheet.create({
    box: { borderRadius: 22 },
    filled: {
      height: BUTTON_HEIGHT,
      // As the others have it, beside which it gets the same width.
      paddingHorizontal: 12,
      borderRadius: 22,
      backgroundColor: colors.primary,
    },
    onFilled: { fontSize: 16, fontWeight: '500', color: colors.background },
    // Blue would cost the eyes their night sight.
    link: { fontSize: 18, color: dark ? colors.primary : colors.universalBlue },
  });

// A press begins a step, or leaves the screen: a second one would do it twice.
const PlainButton = withPreventMultiClick(PaperButton);
const RoundButton = withPreventMultiClick(PaperButtonRound);

interface Props extends GuideButton {
  containerStyle?: StyleProp<ViewStyle>;
  testID?: string;
}

/** A button of a guide in the look that its style names. The inverted look has no disabled state. */
export const StyledButton = withThemedStyles(createStyles)(function StyledButton({
  styles,
  theme: _theme,
  style,
  disabled,
  containerStyle,
  ...button
}: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
  return style === ButtonStyleType.inverted ? (
    <RoundButton
      {...button}
      inverse
      containerStyle={[styles.filled, containerStyle]}
      textStyle={styles.onFilled}
    />
  ) : (
    <PlainButton
      {...button}
      inverse={style === ButtonStyleType.primary}
      disabled={disabled}
      containerStyle={[styles.box, containerStyle]}
    />
  );
});

/** The last way on from a guide, for the few who need it. */
export const TextLink = withThemedStyles(createStyles)(function TextLink({
  styles,
  theme: _theme,
  ...button
}: Pick<GuideButton, 'text' | 'onPress'> & ThemedStyles<ReturnType<typeof createStyles>>) {
  return <PlainButton {...button} textStyle={styles.link} />;
});
