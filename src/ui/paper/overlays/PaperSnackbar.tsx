/*
 * Draws the material kit's snackbar in the theme's colours and hands its text to `useSpoken` while
 * it is visible. Visibility stays with the owner: the kit calls `onDismiss` once the duration is
 * over, and the owner then has to change `visible`.
 */
import type { ComponentProps } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { Snackbar } from 'react-native-paper';
import { useSpoken } from '@/design/notice/useSpoken';
import { SMALLEST_TARGET } from '@/design/touch/touchReach';
import { PaperText } from '../text/PaperText';
import type { ComposedTheme } from '../theme/composedTheme';
import { type ThemedStyles, withThemedStyles } from '../theme/withTheme';

interface PaperSnackbarProps
  extends Pick<
    ComponentProps<typeof Snackbar>,
    'visible' | 'onDismiss' | 'duration' | 'action' | 'style' | 'wrapperStyle' | 'testID'
  > {
  /**
   * Comes after the centred default, so it can replace it.
   */
  textStyle?: StyleProp<TextStyle>;
  /**
   * Plain text and not elements, because the same value is both drawn and handed on to be spoken.
   */
  children: string;
}

/**
 * The caller's styles are merged after these. The exception is the action's `contentStyle`, which
 * is set after the action is spread and replaces the caller's, so the smallest touch height holds.
 */
const createStyles = ({ colors, roundness }: ComposedTheme) =>
  StyleSheet.create({
    bar: { minWidth: 344 },
    surface: {
      width: 300,
      alignSelf: 'center',
      alignItems: 'center',
      borderWidth: 1,
      borderRadius: roundness,
      borderColor: colors.background,
      backgroundColor: colors.background,
    },
    message: { textAlign: 'center' },
    action: { marginHorizontal: 8, marginVertical: 2 },
    label: { minHeight: SMALLEST_TARGET },
  });

/** A short message at the foot of its place, with one action at most. */
export const PaperSnackbar = withThemedStyles(createStyles)(function PaperSnackbar({
  theme,
  styles,
  action,
  style,
  wrapperStyle,
  textStyle,
  children,
  ...bar
}: PaperSnackbarProps & ThemedStyles<ReturnType<typeof createStyles>>) {
  // A hidden bar hands over `undefined`, so it has nothing to say. The kit's own live region is
  // turned off below, which keeps one message from being announced by two means.
  useSpoken([bar.visible ? children : undefined]);
  return (
    <Snackbar
      {...bar}
      accessibilityLiveRegion="none"
      theme={theme}
      action={action && { ...action, contentStyle: styles.label, style: [styles.action, action.style] }}
      wrapperStyle={[styles.bar, wrapperStyle]}
      style={[styles.surface, style]}
    >
      <PaperText style={[styles.message, textStyle]}>{children}</PaperText>
    </Snackbar>
  );
});
