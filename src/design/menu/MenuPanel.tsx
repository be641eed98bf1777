/*
 * Draws the open menu: a floating panel at the anchor with one pressable row for each item.
 * GorlinMenu mounts it when the menu becomes visible and unmounts it when it is hidden, so each
 * opening starts from fresh state and runs the animation again. A choice runs the item's action
 * and then asks the owner to close, and the panel keeps no visible flag of its own.
 */
import { type RefObject, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, type View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { getShadowStyleObj } from '../elevation/shadows';
import { FloatingPanel } from '../floating/FloatingPanel';
import { GorlinIcon } from '../icons';
import { GorlinText } from '../text/GorlinText';
import { TextVariant } from '../text/TextVariant';
import { perTheme } from '../theme/perTheme';
import type { ThemeProp } from '../theme/withTheme';
import { GorlinRipple } from '../touch/GorlinRipple';
import type { GorlinMenuItemType } from './GorlinMenu';

interface Props extends ThemeProp {
  /**
   * Handed on to FloatingPanel as a ref, not as a position, so the place can be read again while
   * the menu is open.
   */
  anchor: RefObject<View | null>;
  items: readonly GorlinMenuItemType[];
  onClose: () => void;
}

const WIDTH = 235;
/**
 * Sets the height of a row and also the limit for the whole panel, so the two agree: three items
 * ask for at most 192.
 */
const ROW_HEIGHT = 64;
const OPENING = { duration: 300 };

/**
 * The last row's margin of -2 makes up for the panel's borders, 1 above and 1 below. Two rows take
 * 128 - 2 = 126, and with the borders 128, just what maxHeight allows, so a menu with enough room
 * has nothing to scroll. The rows' radius of 7 is the panel's 8 less its border.
 */
const createStyles = perTheme(({ gorlinChips: { UI1Default } }) =>
  StyleSheet.create({
    panel: {
      // Where the window is too low for all entries, they scroll.
      flexShrink: 1,
      borderRadius: 8,
      borderWidth: 1,
      borderColor: UI1Default.strokeOn,
      backgroundColor: UI1Default.surface,
      transformOrigin: 'top',
      ...getShadowStyleObj('E1'),
    },
    // Clips the rows at the corners; on the panel itself it would clip the shadow too.
    rows: { borderRadius: 7 },
    row: {
      height: ROW_HEIGHT,
      borderBottomWidth: 1,
      borderBottomColor: UI1Default.strokeOn,
    },
    lastRow: { borderBottomWidth: 0, marginBottom: -2 },
    entry: {
      flexGrow: 1,
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: 20,
      paddingVertical: 8,
      // The focus shows inside the row: the panel clips what is outside.
      outlineOffset: -4,
    },
    icon: { marginRight: 18 },
    title: { flex: 1 },
  }),
);

export const MenuPanel = ({ theme, anchor, items, onClose }: Props) => {
  const styles = createStyles(theme);
  // Set on the row at index 0. With no items it stays null, and the focus call in onShow does
  // nothing.
  const first = useRef<View>(null);
  // Runs from 0 to 1 and drives opacity and scale together.
  const opening = useSharedValue(0);
  useEffect(() => {
    opening.value = withTiming(1, OPENING);
  }, [opening]);
  // Halfway, at 0.5, the panel is half opaque and at a scale of 0.9. As its transform origin is
  // the top, it unfolds downwards.
  const motion = useAnimatedStyle(
    () => ({ opacity: opening.value, transform: [{ scale: 0.8 + 0.2 * opening.value }] }),
    [opening],
  );

  return (
    <FloatingPanel
      anchor={anchor}
      width={WIDTH}
      maxHeight={items.length * ROW_HEIGHT}
      onShow={() => first.current?.focus()}
      onClose={onClose}
    >
      <Animated.View style={[styles.panel, motion]}>
        <ScrollView style={styles.rows}>
          {items.map(({ title, iconName, onPress }, index) => (
            <GorlinRipple
              // biome-ignore lint/suspicious/noArrayIndexKey: two entries may say the same.
              key={index}
              ref={index === 0 ? first : undefined}
              rippleColor={theme.gorlinChips.Base.surface}
              borderRadius={0}
              containerStyle={[styles.row, index === items.length - 1 && styles.lastRow]}
              style={styles.entry}
              onPress={() => {
                // The action runs while the owner still shows the menu, the reverse of
                // GorlinModal, which closes first. The menu test pins this order.
                onPress();
                onClose();
              }}
            >
              {iconName ? <GorlinIcon name={iconName} containerStyle={styles.icon} /> : null}
              <GorlinText variant={TextVariant.BodyRegular} numberOfLines={2} style={styles.title}>
                {title}
              </GorlinText>
            </GorlinRipple>
          ))}
        </ScrollView>
      </Animated.View>
    </FloatingPanel>
  );
};
