import { Platform, StyleSheet } from 'react-native';
import type { GorlinTheme } from '../theme/themes';
import { INPUT_HEIGHTS, type InputSize } from './inputSizes';

/** The frame shows the focus, so the browser's own ring, which takes no width, gives way to one without any. */
export const NO_RING = { outlineStyle: 'solid', outlineWidth: 0 } as const;

export const createInputStyles = ({ gorlinChips }: GorlinTheme) => {
  const { UI1Default, UI2Default, NegativeTranslucentActive } = gorlinChips;
  return StyleSheet.create({
    frame: {
      width: '100%',
      flexDirection: 'row',
      alignItems: 'center',
      borderWidth: 1,
      borderColor: UI2Default.strokeOn,
      borderRadius: 8,
      paddingHorizontal: 16,
      backgroundColor: UI1Default.surface,
    },
    multilineFrame: { paddingVertical: 10 },
    focused: { borderWidth: 2 },
    wrong: {
      borderWidth: 1,
      borderColor: NegativeTranslucentActive.strokeOn,
      backgroundColor: NegativeTranslucentActive.surface,
    },
    text: {
      flex: 1,
      minWidth: 0,
      padding: 4,
      color: UI1Default.on,
      fontWeight: 'normal',
      textAlignVertical: 'center',
      ...NO_RING,
    },
    multilineText: { textAlignVertical: 'top' },
    // Takes back what the thicker border takes, so that nothing moves when the field is entered.
    steady: { margin: -1 },
    affix: { flexDirection: 'row', alignItems: 'center' },
    untouchable: { pointerEvents: 'none' },
    faded: { opacity: 0.4 },
    lines: { flexDirection: 'row', justifyContent: 'space-between' },
  });
};

export const heightStyles = StyleSheet.create({
  extraSmall: { height: INPUT_HEIGHTS.extraSmall },
  small: { height: INPUT_HEIGHTS.small },
});

/** Boxes before and after the text. */
export const affixStyles = StyleSheet.create({
  extraSmall: { width: INPUT_HEIGHTS.extraSmall / 2 },
  small: { width: INPUT_HEIGHTS.small / 2 },
});

/** Only Android makes a text as high as the lines that it is given. */
export const linesHeight = (size: InputSize, numberOfLines?: number) =>
  Platform.OS === 'ios' && numberOfLines
    ? { minHeight: (INPUT_HEIGHTS[size] / 2) * numberOfLines }
    : undefined;
