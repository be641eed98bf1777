/*
 * Builds a list row from a left, a middle and a right slot, with an optional selection bar,
 * notification dot and divider. The content is made once and then wrapped in one of two ways: in a
 * plain View when there is no action, or in a GorlinRipple when there is one. Disabled and
 * selected states are first reduced to one background colour, which goes into the style sheet with
 * the other measures. The component is memoized, but slots given as newly made elements still
 * render it again.
 */
import { memo, type ReactNode, useMemo } from 'react';
import { Platform, View } from 'react-native';
import type { ShadowElevation } from '../elevation/shadows';
import { GorlinIcon, GorlinIcons } from '../icons';
import { useGorlinTheme } from '../theme/GorlinThemeContext';
import { markColor } from '../theme/markColor';
import type { GorlinTheme } from '../theme/themes';
import { GorlinRipple, type GorlinRippleProps } from '../touch/GorlinRipple';
import { holdsControls, namesSurface } from '../touch/holdsControls';
import { type DividerVariant, GorlinDivider } from './GorlinDivider';
import { ListItemSize, type SelectedVariant } from './listItemOptions';
import { createStyles } from './listItemStyles';

interface Props extends Pick<GorlinRippleProps, 'onPress' | 'onLongPress' | 'rippleColor' | 'testID'> {
  size?: ListItemSize;
  leftComponent?: ReactNode;
  middleComponent?: ReactNode;
  rightComponent?: ReactNode;
  /**
   * `true` draws the line without a variant, and a variant's name adds that variant's margins. The
   * empty string counts as no divider, so an expression such as `text && 'left16'` can be passed
   * as it is.
   */
  withDivider?: boolean | DividerVariant | '';
  showNotification?: boolean;
  /** Goes over the colours of all states. */
  containerColor?: string;
  elevation?: ShadowElevation;
  /** For the copy of a row that is being dragged to another place. */
  isOnHover?: boolean;
  paddingRight?: number;
  selectedVariant?: SelectedVariant;
  disabled?: boolean;
}

const backgroundOf = ({ gorlinChips }: GorlinTheme, disabled: boolean, selected: boolean) => {
  // Checked first, so a row that is both disabled and selected gets the disabled surface.
  if (disabled) return gorlinChips.UI1Disabled.surface;
  return (selected ? gorlinChips.UI1Pressed : gorlinChips.UI1Default).surface;
};

// A browser knows no selected links, only the current one.
const SELECTED = { [Platform.OS === 'web' ? 'aria-current' : 'aria-selected']: true };

/** The row of every list: up to three slots side by side. With an action the whole row is pressable. */
export const GorlinListItem = memo(function GorlinListItem({
  size = ListItemSize.Small,
  leftComponent,
  middleComponent,
  rightComponent,
  withDivider = false,
  showNotification = false,
  containerColor,
  rippleColor,
  elevation,
  isOnHover = false,
  paddingRight = 16,
  selectedVariant,
  disabled = false,
  onPress,
  onLongPress,
  testID,
}: Props) {
  const { theme } = useGorlinTheme();
  const backgroundColor = containerColor ?? backgroundOf(theme, disabled, Boolean(selectedVariant));
  // Whatever createStyles is given must also stand in the dependencies, or the row would keep an
  // outdated look after that value changes.
  const styles = useMemo(
    () => createStyles(theme, { size, paddingRight, backgroundColor, elevation, selectedVariant }),
    [theme, size, paddingRight, backgroundColor, elevation, selectedVariant],
  );

  // Undefined for a row that isn't selected, and spreading undefined adds no property.
  const selection = selectedVariant && SELECTED;
  // A long press alone is enough. `disabled` has no say here: a disabled row with an action keeps
  // its GorlinRipple, so switching it on and off doesn't swap the wrapper and mount the slots
  // anew.
  const isPressable = Boolean(onPress || onLongPress);

  // A spacer is drawn only beside a slot that is filled, so an empty one leaves no gap. In a
  // pressable row, where namesSurface is set, the middle slot gets a View of its own that carries
  // the selection and the disabled state. The divider belongs to the content too and so lies
  // inside the pressable surface.
  const content = (
    <>
      <View style={styles.content}>
        {selectedVariant ? <View style={styles.selectionBar} /> : null}
        <View style={styles.components}>
          {leftComponent}
          {leftComponent ? <View style={styles.spacer} /> : null}
          {isPressable && namesSurface ? (
            <View {...namesSurface} {...selection} aria-disabled={disabled} style={styles.middle}>
              {middleComponent}
            </View>
          ) : (
            middleComponent
          )}
          {showNotification ? (
            <View style={styles.notification}>
              <GorlinIcon name={GorlinIcons.Circle} size={15} color={markColor(theme, 'NegativeDefault')} />
            </View>
          ) : null}
          {rightComponent ? <View style={styles.spacer} /> : null}
          {rightComponent}
        </View>
      </View>
      {withDivider ? <GorlinDivider variant={withDivider === true ? undefined : withDivider} /> : null}
    </>
  );

  // Without an action there is nothing to press, so the ripple colour and the hover style aren't
  // used, and `disabled` shows only in the background.
  if (!isPressable) {
    return (
      <View {...selection} testID={testID} style={styles.frame}>
        {content}
      </View>
    );
  }
  // The frame's styles go to the outer container and the surface's to the inside. The copy of a
  // dragged row gets its hover look on the container as well, over the frame.
  return (
    <GorlinRipple
      {...holdsControls}
      {...selection}
      testID={testID}
      containerStyle={[styles.frame, isOnHover && styles.hover]}
      style={styles.surface}
      borderRadius={0}
      rippleColor={rippleColor ?? theme.gorlinChips.UI1Pressed.surface}
      disabled={disabled}
      onPress={onPress}
      onLongPress={onLongPress}
    >
      {content}
    </GorlinRipple>
  );
});
