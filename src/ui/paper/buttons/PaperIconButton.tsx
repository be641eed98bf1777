/*
 * Draws an icon in the middle of a round touch area, in two forms: one passes on every press, the
 * other is guarded against multiple clicks. The guarded form wraps the plain one, so a change of
 * look reaches both.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { withPreventMultiClick } from '@/design/touch/withPreventMultiClick';
import { AnyIcon, type IconName } from '../icons/PaperIcon';
import { type ThemeProp, withTheme } from '../theme/withTheme';
import { PaperRectRipple, type PaperRectRippleProps } from '../touch/PaperRectRipple';

interface PaperIconButtonProps
  extends Pick<
    PaperRectRippleProps,
    'onPress' | 'onLongPress' | 'onPressOut' | 'disabled' | 'selected' | 'testID' | 'accessibilityLabel'
  > {
  iconName?: IconName;
  size?: number;
  color?: string;
  iconStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
}

/** Takes every press, for buttons that repeat while they are held. */
export const PaperIconButtonWithoutDebounce = withTheme(function PaperIconButton({
  theme,
  iconName = 'menu',
  size = 24,
  // Black can't be seen on the dark background.
  color = theme.dark ? theme.colors.text : theme.colors.black,
  iconStyle,
  style,
  ...touchable
}: PaperIconButtonProps & ThemeProp) {
  return (
    <PaperRectRipple {...touchable} reach={5} style={[styles.box, style]}>
      <View style={styles.icon}>
        <AnyIcon name={iconName} size={size} color={color} style={iconStyle} />
      </View>
    </PaperRectRipple>
  );
});

export const PaperIconButton = withPreventMultiClick(PaperIconButtonWithoutDebounce);

/**
 * The box is at least 44 each way however small the icon: the default of 24 leaves (44 - 24) / 2 =
 * 10 on each side. The icon takes no touches itself, so they land on the box.
 */
const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 44,
    minHeight: 44,
    borderRadius: 50,
  },
  icon: { pointerEvents: 'none' },
});
