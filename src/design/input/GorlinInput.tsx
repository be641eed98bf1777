/*
 * Draws a framed text input with optional boxes beside the text, and under it the lines for errors
 * and a character counter. The text belongs to the owner: length, counter and minimum check are
 * worked out from `value`, and only the focus and the outcome of the last minimum check are state.
 * The frame and the platform's input share one reference, through which a press on the frame
 * focuses the text. `errorLabel` and the minimum check lead to the same wrong look.
 */
import { type ReactNode, type Ref, useMemo, useState } from 'react';
import { Platform, type StyleProp, TextInput, type TextInputProps, View, type ViewStyle } from 'react-native';
import { createTextStyles } from '../text/createTextStyles';
import { TextVariant } from '../text/TextVariant';
import { type WithGorlinStylesType, withThemedStyles } from '../theme/withThemedStyles';
import { FocusingFrame } from './FocusingFrame';
import { GorlinHelperInputText, HelperInputTextType } from './GorlinHelperInputText';
import { inputLook } from './inputLook';
import { InputSize } from './inputSizes';
import { affixStyles, createInputStyles, heightStyles, linesHeight } from './inputStyles';
import { opensBy } from './opensBy';
import { useSharedInput } from './useSharedInput';

/**
 * `style` is taken out of the platform's properties and declared anew, because here it styles the
 * frame, which is a View, and not the text.
 */
interface GorlinInputProps extends Omit<TextInputProps, 'style'> {
  ref?: Ref<TextInput>;
  textVariant?: TextVariant;
  size?: InputSize;
  /** Drawn before and after the text of a single line. */
  prefix?: ReactNode;
  suffix?: ReactNode;
  /** Shows how much of `maxLength` is used. */
  maxLengthCounter?: boolean;
  /** Checked when the user leaves the field. */
  minLength?: number;
  /**
   * Without it a text that is too short still gives the frame the wrong look, but no line says
   * why.
   */
  minLengthErrorText?: string;
  errorLabel?: string;
  /** Shows a text that is typed in another field, to which a press leads. */
  onOpen?: () => void;
  /** Of the frame, without the lines under it. */
  style?: StyleProp<ViewStyle>;
}

const BareInput = ({
  theme,
  styles,
  ref,
  value,
  textVariant = TextVariant.BodyRegular,
  size = InputSize.Small,
  multiline = false,
  numberOfLines,
  prefix,
  suffix,
  maxLength,
  maxLengthCounter = false,
  minLength = 0,
  minLengthErrorText,
  errorLabel,
  editable = true,
  textAlign,
  style,
  onOpen,
  onFocus,
  onBlur,
  ...platformInput
}: GorlinInputProps & WithGorlinStylesType<ReturnType<typeof createInputStyles>>) => {
  const { input, attach } = useSharedInput(ref);
  const [isFocused, setFocused] = useState(false);
  const [isLeftTooShort, setLeftTooShort] = useState(false);
  const { gorlinChips } = theme;
  const font = useMemo(() => createTextStyles(gorlinChips, textVariant), [gorlinChips, textVariant]);

  // Counter and minimum check need a `value` from the owner: undefined counts as length 0,
  // whatever the user has typed.
  const length = value?.length ?? 0;
  const counter = `${length}/${maxLength}`;
  const isWrong = Boolean(errorLabel) || isLeftTooShort;
  // Spread after the owner's properties, so in a browser its onKeyPress replaces one that the
  // owner passes.
  const opening = onOpen && opensBy(onOpen);
  const faded = !editable && styles.faded;
  // Each box is half as wide as the field is high, 24 for a height of 48. Empty content gets no
  // box, so it takes no room.
  const affix = (content: ReactNode) =>
    content && !multiline ? <View style={[styles.affix, affixStyles[size], faded]}>{content}</View> : null;

  // The order of the frame's styles matters: the owner's `style` goes over size and focus, and
  // `wrong` over the owner's colours. `wrong` also sets the border back to 1, so the text gets its
  // margin of -1 only while the field is focused and not wrong: border 2 with margin -1 takes as
  // much room as border 1 with margin 0.
  return (
    <View>
      <FocusingFrame
        input={input}
        disabled={!editable}
        onPressBeside={onOpen}
        style={[
          styles.frame,
          multiline ? styles.multilineFrame : heightStyles[size],
          isFocused && styles.focused,
          style,
          isWrong && styles.wrong,
          !editable && styles.untouchable,
        ]}
      >
        {affix(prefix)}
        <TextInput
          placeholderTextColor={gorlinChips.Base.strokeOn}
          {...inputLook(theme)}
          {...platformInput}
          {...(isWrong && { 'aria-invalid': true })}
          {...opening}
          {...(opening && Platform.OS === 'web' && { readOnly: true })}
          ref={attach}
          value={value}
          multiline={multiline}
          numberOfLines={numberOfLines}
          maxLength={maxLength}
          editable={editable}
          style={[
            font.default,
            styles.text,
            multiline && styles.multilineText,
            isFocused && !isWrong && styles.steady,
            linesHeight(size, numberOfLines),
            // As a property, which a browser doesn't know, it would reach the phones only.
            textAlign && { textAlign },
            faded,
          ]}
          onFocus={(event) => {
            setFocused(true);
            // Coming back clears the complaint at once, even if the text is still too short. It
            // isn't judged again before the next blur.
            setLeftTooShort(false);
            onFocus?.(event);
            // This handler replaces the onFocus that `opening` spreads in above, so it has to call
            // that one itself. On a phone that is what opens the other field; in a browser opensBy
            // returns no onFocus and nothing happens here.
            opening?.onFocus?.();
          }}
          onBlur={(event) => {
            setFocused(false);
            // Uses the length of the latest render: with a minimum of 3, 'ab' is too short and
            // 'abc' isn't. The default minimum of 0 can't fail. The outcome stays until the next
            // focus, even if the owner changes `value` meanwhile.
            setLeftTooShort(length < minLength);
            onBlur?.(event);
          }}
        />
        {affix(suffix)}
      </FocusingFrame>
      <View style={styles.lines}>
        {isLeftTooShort && minLengthErrorText ? (
          <GorlinHelperInputText type={HelperInputTextType.Error}>{minLengthErrorText}</GorlinHelperInputText>
        ) : null}
        {maxLengthCounter && maxLength ? (
          <GorlinHelperInputText
            type={length >= maxLength ? HelperInputTextType.Error : HelperInputTextType.Info}
          >
            {counter}
          </GorlinHelperInputText>
        ) : null}
      </View>
      {errorLabel ? (
        <GorlinHelperInputText type={HelperInputTextType.Error}>{errorLabel}</GorlinHelperInputText>
      ) : null}
    </View>
  );
};

/** The bare text input, for searches, numbers and names. `Input` adds a title, states and a unit. */
export const GorlinInput = withThemedStyles(createInputStyles)(BareInput);
