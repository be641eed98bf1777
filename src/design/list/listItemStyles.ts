/*
 * Builds the style sheet of a list row from the theme and from what the row has settled about its
 * look. The size picks a height that the frame and the pressable surface share, so the two stay
 * equally tall. The selected variant decides both the bar's colour and the left padding, which
 * have to change together.
 */
import { StyleSheet, type ViewStyle } from 'react-native';
import { getShadowStyleObj, type ShadowElevation } from '../elevation/shadows';
import { markColor } from '../theme/markColor';
import type { GorlinTheme } from '../theme/themes';
import type { ListItemSize, SelectedVariant } from './listItemOptions';

/**
 * Small and medium are fixed, while large is a minimum and can grow with its texts.
 */
const HEIGHTS: Readonly<Record<ListItemSize, ViewStyle>> = {
  small: { height: 64 },
  medium: { height: 72 },
  large: { minHeight: 80 },
};

/**
 * The last return serves 'system'. A variant added to the type without a branch here would take
 * that colour too, with no type error.
 */
const barColor = (theme: GorlinTheme, variant: SelectedVariant) => {
  if (variant === 'negative') return markColor(theme, 'NegativeDefault');
  if (variant === 'warning') return markColor(theme, 'WarningDefault');
  if (variant === 'info') return markColor(theme, 'InfoDefault');
  return theme.gorlinChips.SystemPrincipleDefault.surface;
};

interface Look {
  size: ListItemSize;
  paddingRight: number;
  backgroundColor: string;
  elevation?: ShadowElevation;
  selectedVariant?: SelectedVariant;
}

/**
 * Texts start at the same place in selected and other rows: 0 padding + 8 bar + 8 margin = 16, the
 * padding of a row without a bar. Change these numbers together.
 */
export const createStyles = (
  theme: GorlinTheme,
  { size, paddingRight, backgroundColor, elevation, selectedVariant }: Look,
) =>
  StyleSheet.create({
    frame: { width: '100%', backgroundColor, ...HEIGHTS[size], ...getShadowStyleObj(elevation) },
    hover: { backgroundColor: theme.gorlinChips.UI1Pressed.surface },
    // The focus shows inside the row: its neighbours would cover it outside.
    surface: { ...HEIGHTS[size], outlineOffset: -2 },
    // Gives the divider its room in a row of fixed height.
    content: {
      flexDirection: 'row',
      flexGrow: 1,
      flexShrink: 1,
      paddingLeft: selectedVariant ? 0 : 16,
      paddingRight,
    },
    selectionBar: {
      width: 8,
      marginRight: 8,
      backgroundColor: selectedVariant && barColor(theme, selectedVariant),
    },
    components: { flex: 1, flexDirection: 'row', alignItems: 'center' },
    middle: { flex: 1 },
    spacer: { marginHorizontal: 9 },
    notification: { paddingLeft: 16 },
  });
