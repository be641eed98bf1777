/*
 * Draws a line of height 1 in the given colour or, without one, in the theme's stroke colour. The
 * style sheet is rebuilt only when that colour changes. The variants are derived from the keys of
 * the sheet, so a style added there becomes a variant by itself.
 */
import { memo, useMemo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useGorlinTheme } from '../theme/GorlinThemeContext';

const createStyles = (color: string) =>
  StyleSheet.create({
    divider: { backgroundColor: color, height: 1 },
    centered: { marginHorizontal: 16 },
    left16: { marginLeft: 16 },
    left32: { marginLeft: 32 },
    left64: { marginLeft: 64 },
  });

/** How far the line keeps from the edges. */
export type DividerVariant = Exclude<keyof ReturnType<typeof createStyles>, 'divider'>;

interface Props {
  /** Colour, height and the variant's margins go over it. */
  style?: StyleProp<ViewStyle>;
  color?: string;
  variant?: DividerVariant;
}

export const GorlinDivider = memo(function GorlinDivider({ style, color, variant }: Props) {
  const { gorlinChips } = useGorlinTheme().theme;
  const lineColor = color ?? gorlinChips.UI1Default.strokeOn;
  const styles = useMemo(() => createStyles(lineColor), [lineColor]);
  // Without a variant no margin is added, and the line runs from edge to edge unless `style`
  // brings margins.
  return <View style={[style, styles.divider, variant && styles[variant]]} />;
});
