/*
 * Draws a thin bar or an empty gap between neighbouring parts. Two tables, built once at load,
 * hold the ready sizes for each direction; `vertical` picks the table and sizeOf the entry. The
 * caller's style comes last, so it can override both colour and size.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { ComposedTheme } from '../theme/composedTheme';
import { type ThemedStyles, withThemedStyles } from '../theme/withTheme';

interface PaperDividerProps {
  vertical?: boolean;
  large?: boolean;
  small?: boolean;
  /** A gap without a line. */
  borderless?: boolean;
  style?: StyleProp<ViewStyle>;
}

export const getHorizontal = (height = 0, marginVertical = 8) =>
  ({ width: '100%', height, marginVertical }) as const;

/**
 * Sets no height: the length of an upright line comes from the parent's layout or the caller's
 * style.
 */
export const getVertical = (width = 0, marginHorizontal = 0) => ({ width, marginHorizontal });

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({ line: { backgroundColor: colors.divider } });

const HORIZONTAL = {
  large: getHorizontal(8),
  small: getHorizontal(1, 0),
  borderless: getHorizontal(),
  plain: getHorizontal(1),
};
const VERTICAL = {
  large: getVertical(8),
  small: getVertical(1),
  borderless: getVertical(),
  plain: getVertical(1),
};

/**
 * Large wins over small, and small over borderless: large with small is 8 thick, borderless alone
 * 0.
 */
const sizeOf = ({ large, small, borderless }: PaperDividerProps) => {
  if (large) return 'large';
  if (small) return 'small';
  return borderless ? 'borderless' : 'plain';
};

export const PaperDivider = withThemedStyles(createStyles)(function PaperDivider({
  styles,
  style,
  ...look
}: PaperDividerProps & ThemedStyles<ReturnType<typeof createStyles>>) {
  const sizes = look.vertical ? VERTICAL : HORIZONTAL;
  return <View style={[styles.line, sizes[sizeOf(look)], style]} />;
});
