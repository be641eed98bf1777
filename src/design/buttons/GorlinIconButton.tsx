/*
 * Draws a pressable icon, with an optional word under it. The colours come from
 * `createButtonColors` and the measures from `createLayout`, both remembered until their inputs
 * change, and both go into a `GorlinRipple` around the icon. With a label, that button is wrapped
 * in a second pressable that shares its handlers and its disabled state. The exported component
 * adds the theme and the guard against quick repeated presses.
 */
import { useMemo } from 'react';
import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { getShadowStyleObj, type ShadowElevation } from '../elevation/shadows';
import { GorlinIcon, GorlinIcons, type GorlinIconsType } from '../icons';
import { GorlinText } from '../text/GorlinText';
import { TextVariant } from '../text/TextVariant';
import { type ThemeProp, withTheme } from '../theme/withTheme';
import { GorlinRipple, type GorlinRippleProps, SUPPORT_RIPPLE } from '../touch/GorlinRipple';
import { withPreventMultiClick } from '../touch/withPreventMultiClick';
import { createButtonColors } from './buttonColors';
import { ButtonColor, ButtonIconShape, ButtonMode, ButtonSize, ROUND_RADIUS } from './buttonOptions';

export interface GorlinIconButtonProps
  extends Pick<GorlinRippleProps, 'onPress' | 'onLongPress' | 'testID' | 'accessibilityLabel'> {
  iconName: GorlinIconsType;
  color?: ButtonColor;
  mode?: ButtonMode;
  size?: ButtonSize;
  shape?: ButtonIconShape;
  /** A text under the button. */
  label?: string;
  /**
   * Also makes the ripple borderless, besides being passed to the icon.
   */
  hasBadge?: boolean;
  disabled?: boolean;
  shadowElevation?: ShadowElevation;
  /** Margins: colours, shadow and state go over it. */
  containerStyle?: StyleProp<ViewStyle>;
}

/**
 * Icons named here get a size of 56 and no padding, whatever the button's size.
 */
const ROTATION_MARKERS: ReadonlySet<GorlinIconsType> = new Set([
  GorlinIcons.RotationMarkerCourse,
  GorlinIcons.RotationMarkerHeading,
  GorlinIcons.RotationMarkerUser,
  GorlinIcons.RotationMarkerNorth,
]);

/**
 * Width and height of the button, equal to the heights of the text buttons, so that both kinds
 * line up in a row.
 */
const SIDES: Readonly<Record<ButtonSize, number>> = { large: 64, medium: 56, small: 48 };

/**
 * Works out the icon size and the two nested boxes. `ground` styles the outer container and `box`
 * the pressable inside it, both with the same side.
 */
const createLayout = (iconName: GorlinIconsType, size: ButtonSize, mode: ButtonMode) => {
  const side = SIDES[size];
  // The markers of the compass button fill the whole box, and a little more.
  const isMarker = ROTATION_MARKERS.has(iconName);
  // The full padding leaves just the icon's size: 64 - 2 * 16 = 32 for large, 56 - 2 * 12 = 32 for
  // medium, 48 - 2 * 12 = 24 for small. Without ripple support, a mode with a border gives up 1 of
  // it on each side, so a small filled button has 11.
  const padding =
    (size === ButtonSize.Large ? 16 : 12) - (SUPPORT_RIPPLE || mode === ButtonMode.Text ? 0 : 1);
  return {
    iconSize: isMarker ? 56 : size === ButtonSize.Small ? 24 : 32,
    ...StyleSheet.create({
      // As large as the box, its border included, however its owner lays out its children.
      ground: { width: side, height: side, alignItems: 'center', justifyContent: 'center' },
      box: {
        width: side,
        height: side,
        padding: isMarker ? 0 : padding,
        alignItems: 'center',
        justifyContent: 'center',
      },
    }),
  };
};

/**
 * What remains in `presses` are the handlers and the test id. Without a label or a given
 * accessibility label the icon's name is read out, its hyphens turned into spaces: `chevron-left`
 * becomes "chevron left".
 */
const IconButton = ({
  theme,
  iconName,
  color = ButtonColor.BrandPrinciple,
  mode = ButtonMode.Fill,
  size = ButtonSize.Small,
  shape = ButtonIconShape.Round,
  label,
  hasBadge = false,
  disabled = false,
  shadowElevation,
  containerStyle,
  accessibilityLabel = label ?? iconName.replaceAll('-', ' '),
  ...presses
}: GorlinIconButtonProps & ThemeProp) => {
  // The memo avoids creating new style sheets on each render; the theme is among its inputs, so a
  // theme change recolours the button.
  const colors = useMemo(() => createButtonColors(theme, color, mode), [theme, color, mode]);
  const layout = useMemo(() => createLayout(iconName, size, mode), [iconName, size, mode]);

  const button = (
    <GorlinRipple
      {...presses}
      accessibilityLabel={accessibilityLabel}
      disabled={disabled}
      rippleColor={colors.pressed}
      rippleBorderless={hasBadge}
      rippleRadius={40}
      borderRadius={shape === ButtonIconShape.Round ? ROUND_RADIUS : theme.roundness}
      style={layout.box}
      containerStyle={[
        layout.ground,
        containerStyle,
        colors.container,
        getShadowStyleObj(shadowElevation),
        disabled && colors.disabledContainer,
      ]}
    >
      <GorlinIcon
        name={iconName}
        size={layout.iconSize}
        color={disabled ? colors.disabledContent : colors.content}
        hasBadge={hasBadge}
      />
    </GorlinRipple>
  );
  // An absent or empty label needs no wrapper. In both cases `containerStyle` sits on the button
  // itself, not around the word.
  if (!label) return button;

  // The word takes its colour from the UI1 chips whatever the button's `color`, since it stands
  // beside the button's ground and not on it.
  const { UI1Default, UI1Disabled } = theme.gorlinChips;
  return (
    // The word is part of the button for a finger, and no second button for a keyboard or a screen reader.
    <Pressable
      accessible={false}
      tabIndex={-1}
      disabled={disabled}
      onPress={presses.onPress}
      onLongPress={presses.onLongPress}
      style={styles.labelled}
    >
      {button}
      <GorlinText
        variant={TextVariant.Label1Regular}
        color={(disabled ? UI1Disabled : UI1Default).subOn}
        style={styles.label}
      >
        {label}
      </GorlinText>
    </Pressable>
  );
};

const styles = StyleSheet.create({
  // Long words beside each other take a second line rather than run into one.
  labelled: { flexShrink: 1, alignItems: 'center', paddingHorizontal: 4 },
  label: { textAlign: 'center' },
});

/**
 * The guard is outermost, so the `onPress` that reaches both the icon and the word has already
 * passed through it.
 */
export const GorlinIconButton = withPreventMultiClick(withTheme(IconButton));
