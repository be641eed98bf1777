import { StyleSheet } from 'react-native';
import { withPreventMultiClick } from '@/design/touch/withPreventMultiClick';
import { PaperText } from '../text/PaperText';
import { type ThemeProp, withTheme } from '../theme/withTheme';
import { PaperRectRipple, type PaperRectRippleProps } from '../touch/PaperRectRipple';

interface PaperTextNavigationButtonProps
  extends Pick<PaperRectRippleProps, 'onPress' | 'onLongPress' | 'disabled' | 'testID'> {
  text?: string;
  uppercase?: boolean;
  /** White, unless given: the button lies on a coloured bar. */
  color?: string;
}

export const PaperTextNavigationButtonWithoutHOC = withTheme(function PaperTextNavigationButton({
  theme: { colors },
  text,
  uppercase = true,
  color = colors.white,
  ...touchable
}: PaperTextNavigationButtonProps & ThemeProp) {
  const label = uppercase ? text?.toUpperCase() : text;
  return (
    <PaperRectRipple {...touchable} accessibilityLabel={text || undefined} style={styles.box}>
      <PaperText
        suppressHighlighting
        style={[{ color: touchable.disabled ? colors.disabled : color }, !uppercase && styles.asGiven]}
      >
        {label || 'button'}
      </PaperText>
    </PaperRectRipple>
  );
});

export const PaperTextNavigationButton = withPreventMultiClick(PaperTextNavigationButtonWithoutHOC);

const styles = StyleSheet.create({
  box: { marginHorizontal: 3, paddingHorizontal: 5, paddingVertical: 12 },
  asGiven: { fontSize: 16 },
});
