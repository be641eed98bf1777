/*
 * Draws one row of a menu, an optional icon and a label of one line that takes the remaining
 * width. The row is exported bare and also guarded against multiple clicks, and both forms share
 * the same drawing code.
 */
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { withPreventMultiClick } from '@/design/touch/withPreventMultiClick';
import { type CommunityIconName, PaperIcon } from '../icons/PaperIcon';
import { PaperText } from '../text/PaperText';
import { type ThemeProp, withTheme } from '../theme/withTheme';
import { PaperRectRipple, type PaperRectRippleProps } from '../touch/PaperRectRipple';

interface PaperMenuButtonProps
  extends Pick<PaperRectRippleProps, 'onPress' | 'onLongPress' | 'disabled' | 'testID'> {
  text: string;
  /**
   * No space is kept free without one: the label then starts 16 from the edge.
   */
  icon?: CommunityIconName;
  iconColor?: string;
  /** A little lower, with stronger text. */
  compact?: boolean;
  /** Under the look of the entry. */
  style?: StyleProp<ViewStyle>;
  /** Over the look of the entry. */
  containerStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  iconStyle?: StyleProp<ViewStyle>;
}

export const PaperMenuButtonWithoutHOC = withTheme(function PaperMenuButton({
  theme: { colors },
  text,
  icon,
  iconColor = colors.textSecondary,
  compact = false,
  disabled = false,
  style,
  containerStyle,
  textStyle,
  iconStyle,
  ...touchable
}: PaperMenuButtonProps & ThemeProp) {
  // The order of the styles decides who wins. A height in style loses to the entry's 44, while one
  // in containerStyle holds even against the 42 of a compact entry.
  return (
    <PaperRectRipple
      {...touchable}
      disabled={disabled}
      style={[
        style,
        styles.entry,
        { backgroundColor: colors.background },
        compact && styles.compact,
        disabled && styles.disabled,
        containerStyle,
      ]}
    >
      {icon ? (
        <PaperIcon name={icon} size={compact ? 20 : 24} color={iconColor} style={[styles.icon, iconStyle]} />
      ) : null}
      <PaperText
        numberOfLines={1}
        suppressHighlighting
        style={[styles.text, icon && styles.afterIcon, compact && styles.compactText, textStyle]}
      >
        {text}
      </PaperText>
    </PaperRectRipple>
  );
});

/** An entry of a menu, as wide as its place. */
export const PaperMenuButton = withPreventMultiClick(PaperMenuButtonWithoutHOC);

/**
 * After an icon only the left margin changes, from 16 to 14: marginLeft beats marginHorizontal in
 * React Native, and the right side keeps its 16. The flex of the text makes a long label end in a
 * cut rather than widen the row.
 */
const styles = StyleSheet.create({
  entry: { flexDirection: 'row', alignItems: 'center', height: 44, borderRadius: 4 },
  compact: { height: 42 },
  disabled: { opacity: 0.3 },
  icon: { marginLeft: 8 },
  text: { flex: 1, marginHorizontal: 16, letterSpacing: 0.018 },
  afterIcon: { marginLeft: 14 },
  compactText: { fontWeight: '500' },
});
