/*
 * Draws a small mark in the colour of a notice: bare, with a count or with an icon. The styles are
 * rebuilt only when theme, colour, variant or shape change. The width for a long count is laid
 * over them at render, so a new count leaves the style sheet as it is.
 */
import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { GorlinIcon, GorlinIcons, type GorlinIconsType } from '../icons';
import { GorlinText } from '../text/GorlinText';
import { useGorlinTheme } from '../theme/GorlinThemeContext';
import type { GorlinTheme } from '../theme/themes';
import { BADGE_CHIPS, badgeContentColor, type NoticeColor, noticeMarkColor } from './noticeColors';

type BadgeVariant = 'empty' | 'number' | 'icon';
type BadgeShape = 'round' | 'square';

interface Props {
  color?: NoticeColor;
  variant?: BadgeVariant;
  shape?: BadgeShape;
  /** Of the variant "number". */
  count?: number;
  /** Of the variant "icon". */
  iconName?: GorlinIconsType;
}

const createStyles = (theme: GorlinTheme, color: NoticeColor, variant: BadgeVariant, shape: BadgeShape) => {
  // Padding and border take 4 from each edge, so a side of 24 leaves 16 inside, just the size of
  // the icon. A round badge gets a radius of 8 or 12, a square one 4 or 8.
  const side = variant === 'empty' ? 16 : 24;
  return StyleSheet.create({
    badge: {
      width: side,
      height: side,
      alignItems: 'center',
      justifyContent: 'center',
      padding: 3,
      borderWidth: 1,
      borderRadius: shape === 'round' ? side / 2 : side === 16 ? 4 : 8,
      borderColor: theme.gorlinChips[BADGE_CHIPS[color]].strokeOn,
      backgroundColor: noticeMarkColor(theme, color),
    },
    // Taller than the badge's inside: its figures stand in the middle all the same.
    count: { lineHeight: 18, letterSpacing: 0 },
  });
};

export const GorlinBadge = memo(function GorlinBadge({
  color = 'info',
  variant = 'empty',
  shape = 'round',
  count = 1,
  iconName = GorlinIcons.Placeholder,
}: Props) {
  const { theme } = useGorlinTheme();
  const styles = useMemo(() => createStyles(theme, color, variant, shape), [theme, color, variant, shape]);
  const contentColor = badgeContentColor(theme, color);
  // A badge is a square until its count has more than two figures.
  const more = variant === 'number' ? String(count).length - 2 : 0;
  // Each figure past the second adds 8: 7 and 42 stay at 24, 100 gets 32 and 1234 gets 40. The
  // height stays, so a round badge grows into a pill.
  return (
    <View style={[styles.badge, more > 0 && { width: 24 + 8 * more }]}>
      {variant === 'icon' ? <GorlinIcon name={iconName} size={16} color={contentColor} /> : null}
      {variant === 'number' ? (
        <GorlinText color={contentColor} style={styles.count}>
          {count}
        </GorlinText>
      ) : null}
    </View>
  );
});
