import { useMemo } from 'react';
import { Platform, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { getShadowStyleObj, type ShadowElevation } from '../elevation/shadows';
import { GorlinIcon, type GorlinIconsType } from '../icons';
import { GorlinText } from '../text/GorlinText';
import { TextVariant } from '../text/TextVariant';
import { type ThemeProp, withTheme } from '../theme/withTheme';
import { GorlinRipple, type GorlinRippleProps } from '../touch/GorlinRipple';
import { createButtonColors } from './buttonColors';
import { ButtonColor, ButtonMode, ButtonSize, ButtonTextShape, ROUND_RADIUS } from './buttonOptions';

export interface GorlinTextButtonProps
  extends Pick<GorlinRippleProps, 'onPress' | 'onLongPress' | 'testID' | 'accessibilityLabel'> {
  text?: string;
  uppercase?: boolean;
  color?: ButtonColor;
  mode?: ButtonMode;
  size?: ButtonSize;
  shape?: ButtonTextShape;
  iconName?: GorlinIconsType;
  disabled?: boolean;
  /** Keeps the look of a pressed button. */
  isActive?: boolean;
  shadowElevation?: ShadowElevation;
  /** For a button without a ground: the side on which its label, not its invisible edge, lies in line with its place. */
  labelAt?: 'left' | 'right';
  /** Margins and width: colours, shadow and state go over it. */
  containerStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

const TextButton = ({
  theme,
  text = '',
  uppercase = false,
  color = ButtonColor.BrandPrinciple,
  mode = ButtonMode.Fill,
  size = ButtonSize.Medium,
  shape = ButtonTextShape.Rectangle,
  iconName,
  disabled = false,
  isActive = false,
  shadowElevation,
  labelAt,
  containerStyle,
  textStyle,
  accessibilityLabel = text,
  ...presses
}: GorlinTextButtonProps & ThemeProp) => {
  const colors = useMemo(() => createButtonColors(theme, color, mode), [theme, color, mode]);
  const isLozenge = shape === ButtonTextShape.Lozenge;
  const content = disabled ? colors.disabledContent : colors.content;

  return (
    <GorlinRipple
      {...presses}
      accessibilityLabel={accessibilityLabel}
      selected={isActive || undefined}
      disabled={disabled}
      rippleColor={colors.pressed}
      rippleBorderless={isLozenge}
      rippleRadius={isLozenge ? 300 : undefined}
      borderRadius={isLozenge ? ROUND_RADIUS : theme.roundness}
      style={[styles.box, BOXES[size]]}
      containerStyle={[
        styles.ground,
        GROUNDS[size],
        labelAt === 'left' && { marginLeft: -SIDES[size] },
        labelAt === 'right' && { marginRight: -SIDES[size] },
        containerStyle,
        colors.container,
        getShadowStyleObj(shadowElevation),
        disabled && colors.disabledContainer,
        isActive && colors.activeContainer,
      ]}
    >
      {iconName ? <GorlinIcon name={iconName} color={content} containerStyle={styles.icon} /> : null}
      <GorlinText
        variant={TextVariant.Button}
        numberOfLines={1}
        suppressHighlighting
        style={[textStyle, styles.label, { color: content }]}
      >
        {uppercase ? text.toUpperCase() : text}
      </GorlinText>
    </GorlinRipple>
  );
};

const styles = StyleSheet.create({
  // Where it isn't stretched, a long label would make it wider than its owner.
  ground: { justifyContent: 'center', maxWidth: '100%' },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 68,
    maxWidth: '100%',
  },
  icon: { marginRight: 12 },
  label: {
    flexShrink: 1,
    // A long press is a press, not the start of a selection.
    userSelect: 'none',
    ...(Platform.OS === 'android' && { textAlignVertical: 'center' }),
  },
});

/** Between the label and the edges. */
const SIDES: Readonly<Record<ButtonSize, number>> = { large: 24, medium: 24, small: 16 };

const BOXES = StyleSheet.create({
  large: { height: 64, paddingHorizontal: SIDES.large },
  medium: { height: 56, paddingHorizontal: SIDES.medium },
  small: { height: 48, paddingHorizontal: SIDES.small },
});

// The border counts into the height, so that buttons of all modes line up.
const GROUNDS = StyleSheet.create({ large: { height: 64 }, medium: { height: 56 }, small: { height: 48 } });

export const GorlinTextButton = withTheme(TextButton);
export { GorlinTextButton as GorlinButton };
