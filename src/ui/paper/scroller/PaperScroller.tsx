/*
 * Lays fixed-width cards in a snapping strip and refuses other children. The strip and its card
 * are exported as one object, with the card as `PaperScroller.Item`, and the check relies on that
 * very component.
 */
import { Children, isValidElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Strip } from '@/design/strip/Strip';
import type { ComposedTheme } from '../theme/composedTheme';
import { getDefaultBoxShadow } from '../theme/getDefaultBoxShadow';
import { type ThemedStyles, withThemedStyles } from '../theme/withTheme';
import { PaperTouchableOpacity } from '../touch/PaperTouchableOpacity';

/**
 * Together with `paddingHorizontal` this makes the strip's snapping interval: 250 + 10 = 260.
 */
export const itemWidth = 250;
/** What a step of the scroller is longer than a card. */
export const paddingHorizontal = 10;

interface PaperScrollerItemProps {
  /**
   * Merged after the card's own style. A width given here doesn't change the snapping interval.
   */
  itemStyle?: StyleProp<ViewStyle>;
  onPress?: () => void;
  children?: ReactNode;
}

const createStyles = (theme: ComposedTheme) =>
  StyleSheet.create({
    card: {
      width: itemWidth,
      height: 192,
      margin: 5,
      marginRight: 10,
      borderRadius: 3,
      backgroundColor: theme.colors.background,
      ...getDefaultBoxShadow(theme),
    },
  });

const Card = withThemedStyles(createStyles)(function PaperScrollerItem({
  styles,
  itemStyle,
  onPress,
  children,
}: PaperScrollerItemProps & ThemedStyles<ReturnType<typeof createStyles>>) {
  const style = [styles.card, itemStyle];
  // Without a handler the card is a plain view, so it isn't offered as a button.
  return onPress ? (
    <PaperTouchableOpacity style={style} onPress={onPress}>
      {children}
    </PaperTouchableOpacity>
  ) : (
    <View style={style}>{children}</View>
  );
});
/**
 * `Object.assign` returns `Card` itself with two more properties, so `Item` and `Card` are the
 * same component.
 */
const Item = Object.assign(Card, { displayName: 'PaperScrollerItem', itemWidth });

interface PaperScrollerProps {
  containerStyle?: StyleProp<ViewStyle>;
  /** `PaperScroller.Item` alone. */
  children?: ReactNode;
}

const CardStrip = ({ containerStyle, children }: PaperScrollerProps) => {
  // Drops `null`, `undefined` and booleans, flattens arrays and gives keys, so conditional cards
  // pass the check below.
  const cards = Children.toArray(children);
  // Compares the component itself, so a fragment or a wrapper around a card is refused as well. No
  // children at all pass.
  if (!cards.every((card) => isValidElement(card) && card.type === Item)) {
    throw new Error('Only PaperScrollerItem children allowed');
  }
  return (
    <Strip snapToInterval={itemWidth + paddingHorizontal} style={containerStyle}>
      {cards}
    </Strip>
  );
};

/** A strip of cards that comes to rest a card at a time. */
export const PaperScroller = Object.assign(CardStrip, { displayName: 'PaperScroller', Item });
