/*
 * Puts a text field between its owner and two buttons that step the number in it. The value
 * belongs to the owner: typing and stepping both only report a new text through `onChangeText`,
 * and the next step starts from whatever `value` comes back. A press makes one step, a long press
 * starts a repeating timer, and letting go stops it. The timer reaches the current value through a
 * ref that is renewed after each drawing.
 */
import { useLayoutEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { PaperIconButtonWithoutDebounce } from '../buttons/PaperIconButton';
import type { ComposedTheme } from '../theme/composedTheme';
import { type ThemedStyles, withThemedStyles } from '../theme/withTheme';
import { PaperInput, type PaperInputProps } from './PaperInput';
import { steppedValue } from './steppedValue';
import { useRepetition } from './useRepetition';

export interface PaperInputTickerProps extends Omit<PaperInputProps, 'style' | 'onChangeText'> {
  /** Gets what is typed, and what the buttons make of the value. */
  onChangeText?: (text: string) => void;
  step?: number;
  /** Between two steps while a button is held, in milliseconds. */
  repeatTime?: number;
  /** Lets the buttons go below 0. */
  negative?: boolean;
  /**
   * Goes to the row around the field and the buttons; the field's own style is `inputStyle`, which
   * is why `style` is left out of the inherited props.
   */
  style?: StyleProp<ViewStyle>;
  inputStyle?: StyleProp<TextStyle>;
  buttonStyle?: StyleProp<ViewStyle>;
}

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center' },
    input: { flex: 1 },
    button: { marginHorizontal: 18, backgroundColor: colors.primary },
  });

/** A field for a number, with buttons that step it and go on while they are held. */
export const PaperInputTicker = withThemedStyles(createStyles)(function PaperInputTicker({
  theme: { colors },
  styles,
  value = '',
  onChangeText,
  step = 0.1,
  repeatTime = 20,
  negative = false,
  style,
  inputStyle,
  buttonStyle,
  ...field
}: PaperInputTickerProps & ThemedStyles<ReturnType<typeof createStyles>>) {
  // Works from the `value` of this drawing. With '0.2' and a step of 0.1 it reports '0.3'; with an
  // empty text and −0.1 it reports '0', unless `negative` is set.
  const move = (by: number) => onChangeText?.(steppedValue(value, by, negative));
  // A repetition outlives many values.
  const latestMove = useRef(move);
  // There is no dependency list on purpose of the ref: it has to follow each drawing, since `move`
  // closes over that drawing's value. A layout effect sets it before the browser or phone gets to
  // the next timer tick.
  useLayoutEffect(() => {
    latestMove.current = move;
  });
  const repetition = useRepetition(repeatTime);
  // `by` carries the direction, so both buttons share these handlers and differ only in the sign
  // of the step.
  const handlers = (by: number) => ({
    onPress: () => move(by),
    // The ref is read at each tick. Passing `move` itself would freeze the value at the start of
    // the hold: from '5' each tick would report '5.1' again.
    onLongPress: () => repetition.start(() => latestMove.current(by)),
    onPressOut: repetition.stop,
    color: colors.white,
    style: [styles.button, buttonStyle],
  });

  return (
    <View style={[styles.row, style]}>
      <View style={styles.input}>
        <PaperInput {...field} value={value} onChangeText={onChangeText} style={inputStyle} />
      </View>
      <PaperIconButtonWithoutDebounce
        {...handlers(-step)}
        iconName="minus"
        accessibilityLabel={`−${step}`}
        testID="OrvaneRoutesSaveRoute/MINUS_BUTTON"
      />
      <PaperIconButtonWithoutDebounce
        {...handlers(step)}
        iconName="plus"
        accessibilityLabel={`+${step}`}
        testID="OrvaneRoutesSaveRoute/PLUS_BUTTON"
      />
    </View>
  );
});
