/*
 * Draws a row 60 points high, with an upper-case heading on the left and whatever the owner passes
 * in on the right.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { GorlinText } from '../text/GorlinText';
import { TextVariant } from '../text/TextVariant';
import type { GorlinTheme } from '../theme/themes';
import { type WithGorlinStylesType, withThemedStyles } from '../theme/withThemedStyles';

interface Props {
  title?: string;
  rightComponent?: ReactNode;
  /**
   * Comes after the row's own style, so it can override the height, padding or background.
   */
  style?: StyleProp<ViewStyle>;
}

const createStyles = ({ gorlinChips }: GorlinTheme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      height: 60,
      paddingHorizontal: 16,
      backgroundColor: gorlinChips.Background.surface,
    },
    title: { flexShrink: 1 },
  });

/**
 * The title is kept to one line and may shrink, which leaves room for rightComponent when the text
 * is long. The capitals are made in the string itself, before GorlinText gets it.
 */
const Section = ({
  styles,
  title = '',
  rightComponent,
  style,
}: Props & WithGorlinStylesType<ReturnType<typeof createStyles>>) => (
  <View style={[styles.row, style]}>
    <GorlinText role="heading" variant={TextVariant.Separator} numberOfLines={1} style={styles.title}>
      {title.toUpperCase()}
    </GorlinText>
    {rightComponent}
  </View>
);
Section.displayName = 'GorlinSection';

/** The heading of a part of a screen. */
export const GorlinSection = withThemedStyles(createStyles)(Section);
