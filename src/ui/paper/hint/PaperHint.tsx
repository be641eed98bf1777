import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { PaperText } from '../text/PaperText';
import type { ComposedTheme } from '../theme/composedTheme';
import { type ThemedStyles, withThemedStyles } from '../theme/withTheme';
import { HINT_POSITION_CONFIGURATION as CORNER, type HintPosition } from './hintPositions';

export interface PaperHintProps {
  isVisible: boolean;
  label?: string;
  position?: HintPosition;
  hintBoxStyles?: StyleProp<ViewStyle>;
  labelWrapperStyles?: StyleProp<ViewStyle>;
  triangleStyles?: StyleProp<ViewStyle>;
  /** What stays free below the control while the hint shows: something to press follows there. */
  roomBelow?: number;
  /** Tells how wide the text came out. */
  onLabelWrapperLayout?: ViewProps['onLayout'];
  /** The control that the hint points at. */
  children?: ReactNode;
}

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    // Over the controls that follow.
    wrapper: { zIndex: 1 },
    noWrapper: { display: 'contents' },
    // A control beside the bubble must still feel touches.
    box: { position: 'absolute', flexDirection: 'row', width: 300, opacity: 0.9, pointerEvents: 'none' },
    boxAbove: { top: -36 },
    boxBelow: { bottom: -36 },
    boxToLeft: { right: -100 },
    boxToRight: { left: 0 },
    bubble: {
      height: 30,
      paddingHorizontal: 8,
      borderRadius: 4,
      justifyContent: 'center',
      backgroundColor: colors.hintBackground,
    },
    label: { color: colors.background, textAlign: 'center' },
    filler: { flex: 1 },
    triangle: {
      position: 'absolute',
      left: '50%',
      marginLeft: -8,
      borderLeftWidth: 8,
      borderRightWidth: 8,
      borderLeftColor: 'transparent',
      borderRightColor: 'transparent',
      opacity: 0.9,
      pointerEvents: 'none',
    },
    tipDown: { top: -6, borderTopWidth: 16, borderTopColor: colors.hintBackground },
    tipUp: { bottom: -6, borderBottomWidth: 16, borderBottomColor: colors.hintBackground },
  });

/** Points at a control with a short text. Hidden, it leaves the control's layout alone. */
export const PaperHint = withThemedStyles(createStyles)(function PaperHint({
  styles,
  isVisible,
  label,
  position,
  hintBoxStyles,
  labelWrapperStyles,
  triangleStyles,
  roomBelow,
  onLabelWrapperLayout,
  children,
}: PaperHintProps & ThemedStyles<ReturnType<typeof createStyles>>) {
  const isAbove = position === CORNER.TOP_LEFT || position === CORNER.TOP_RIGHT;
  const isToLeft = position === CORNER.TOP_LEFT || position === CORNER.BOTTOM_LEFT;
  // The control stays in its place among the elements, or it would forget what it knows with each hint.
  return (
    <View style={isVisible ? [styles.wrapper, { marginBottom: roomBelow }] : styles.noWrapper}>
      {children}
      {isVisible ? (
        <>
          <View style={[styles.triangle, isAbove ? styles.tipDown : styles.tipUp, triangleStyles]} />
          <View
            style={[
              styles.box,
              isAbove ? styles.boxAbove : styles.boxBelow,
              isToLeft ? styles.boxToLeft : styles.boxToRight,
              hintBoxStyles,
            ]}
          >
            <View style={[styles.bubble, labelWrapperStyles]} onLayout={onLabelWrapperLayout}>
              <PaperText style={styles.label}>{label || 'Hint Label'}</PaperText>
            </View>
            <View style={styles.filler} />
          </View>
        </>
      ) : null}
    </View>
  );
});
