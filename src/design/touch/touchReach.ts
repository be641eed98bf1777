import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

/** What a wet finger on a moving boat still hits, in points. */
const SMALLEST_TARGET = 44;

const missing = (length: unknown) =>
  typeof length === 'number' ? Math.max(0, (SMALLEST_TARGET - length) / 2) : 0;

/** How far beyond its edges a surface takes touches, read from the size in its style. */
export const touchReach = (style: StyleProp<ViewStyle>) => {
  const { width, minWidth, height, minHeight } = StyleSheet.flatten(style) ?? {};
  const across = missing(width ?? minWidth);
  const upright = missing(height ?? minHeight);
  return across || upright ? { left: across, right: across, top: upright, bottom: upright } : undefined;
};
