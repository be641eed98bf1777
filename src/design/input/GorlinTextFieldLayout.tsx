/*
 * Lays up to three elements out in a row inside a frame of fixed height. It keeps no state: the
 * measures sit in style sheets outside the component, and only the colours are read from the theme
 * at each render.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { type ThemeProp, withTheme } from '../theme/withTheme';

export const TextFieldLayoutSize = { Large: 'large', Medium: 'medium', Small: 'small' } as const;
export type TextFieldLayoutSize = (typeof TextFieldLayoutSize)[keyof typeof TextFieldLayoutSize];

interface Props {
  size?: TextFieldLayoutSize;
  LeftElement?: ReactNode;
  TextElement?: ReactNode;
  RightElement?: ReactNode;
  /**
   * Last in the list of styles, so it can replace the height, the padding and the theme's colours.
   */
  containerStyles?: StyleProp<ViewStyle>;
}

const TextFieldLayout = ({
  theme,
  size = TextFieldLayoutSize.Small,
  LeftElement,
  TextElement,
  RightElement,
  containerStyles,
}: Props & ThemeProp) => {
  const { surface, strokeOn } = theme.gorlinChips.UI1Default;
  // With both ends taken the side padding shrinks from 16 to 12, except in the large size. A
  // medium frame with only a left element keeps 16, and an element given as `false` counts as
  // absent.
  const isTight = size !== TextFieldLayoutSize.Large && Boolean(LeftElement && RightElement);
  return (
    <View
      style={[
        styles.frame,
        SIZES[size],
        isTight && styles.tight,
        { backgroundColor: surface, borderColor: strokeOn },
        containerStyles,
      ]}
    >
      {LeftElement}
      {TextElement}
      {RightElement}
    </View>
  );
};

const styles = StyleSheet.create({
  frame: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderWidth: 1,
    borderRadius: 8,
    paddingHorizontal: 16,
  },
  tight: { paddingHorizontal: 12 },
});

/**
 * The keys must match the values of TextFieldLayoutSize, which look them up. Every size leaves the
 * same height for the content once padding and border are taken off: 64 - 36 - 2, 56 - 28 - 2 and
 * 48 - 20 - 2 all give 26.
 */
const SIZES = StyleSheet.create({
  large: { height: 64, paddingVertical: 18 },
  medium: { height: 56, paddingVertical: 14 },
  small: { height: 48, paddingVertical: 10 },
});

/** A frame that looks like a text field, around what isn't typed: a row of a route, for example. */
export const GorlinTextFieldLayout = withTheme(TextFieldLayout);
