/*
 * Lays out what an inspector tells about a chart item: a section puts its rows on one coloured
 * block, and two kinds of row set a label against its value. The section and the list row take
 * their surface from the same theme entry, so a row doesn't stand out from the block around it.
 * Nothing is stored here: the look follows from the props and the theme alone.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  GorlinDivider,
  GorlinListItem,
  GorlinListItemMiddle,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';

// What the `Content` of a chart item is built of.

interface SectionProps {
  /**
   * Drops the margin of 8 below, which otherwise separates this section from the next.
   */
  isLast?: boolean;
  withPadding?: boolean;
  children: ReactNode;
}

/** One part of what the full inspector tells, apart from the next one. */
export const FullInspectorContentSection = ({
  isLast = false,
  withPadding = false,
  children,
}: SectionProps) => {
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  return (
    <View style={[{ backgroundColor: surface }, !isLast && styles.gap, withPadding && styles.padding]}>
      {children}
    </View>
  );
};

interface ItemProps {
  itemLabel: string;
  value: string;
  /** Under the value: its unit, or a second line. */
  dimension?: string;
  isBoldValue?: boolean;
  dividerAbove?: boolean;
  dividerBelow?: boolean;
}

/** One thing that is known of an item. */
export const InspectorListItem = ({
  itemLabel,
  value,
  dimension,
  isBoldValue = true,
  dividerAbove = false,
  dividerBelow = false,
}: ItemProps) => {
  const { surface, subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  // One look serves both the value and the dimension, so the two lines match. Only the regular
  // variant sets a colour; the bold one leaves it to `GorlinText`.
  const look = isBoldValue
    ? { variant: TextVariant.Display6 }
    : { variant: TextVariant.Label1Regular, color: subOn };
  // An empty `dimension` counts as a missing one: no second line is drawn.
  return (
    <>
      {dividerAbove ? <GorlinDivider /> : null}
      <GorlinListItem
        containerColor={surface}
        middleComponent={<GorlinListItemMiddle title={itemLabel} />}
        rightComponent={
          <View style={styles.value}>
            <GorlinText {...look}>{value}</GorlinText>
            {dimension ? <GorlinText {...look}>{dimension}</GorlinText> : null}
          </View>
        }
      />
      {dividerBelow ? <GorlinDivider /> : null}
    </>
  );
};

interface SimpleProps {
  label: string;
  value: string;
  dividerBelow?: boolean;
}

export const InspectorListItemSimple = ({ label, value, dividerBelow = false }: SimpleProps) => (
  <>
    <View style={styles.row}>
      <GorlinText variant={TextVariant.BodyRegular} style={styles.side}>
        {label}
      </GorlinText>
      <GorlinText variant={TextVariant.Display6} style={[styles.side, styles.simpleValue]}>
        {value}
      </GorlinText>
    </View>
    {dividerBelow ? <GorlinDivider /> : null}
  </>
);

/**
 * Both sides of a simple row may take 60%, together more than the row has. The value has
 * `flexShrink`, so it gives way and wraps when a long label takes its full share.
 */
const styles = StyleSheet.create({
  gap: { marginBottom: 8 },
  padding: { padding: 16 },
  value: { alignItems: 'flex-end' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
    paddingVertical: 18,
  },
  side: { maxWidth: '60%' },
  simpleValue: { marginLeft: 8, flexShrink: 1, textAlign: 'right' },
});
