/*
 * Draws a labelled text field whose look follows from its size, state and focus. The owner's
 * properties are split in two: those named in the signature are handled here, and the rest go on
 * to the platform input. Focus is kept as local state, feeds the memoized styles and shows as a
 * change of border and padding. The frame, the clear button and the owner's ref all work on the
 * same input.
 */
import { memo, type ReactNode, type Ref, useMemo, useState } from 'react';
import {
  type StyleProp,
  TextInput,
  type TextInputProps,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { t } from '@/i18n/texts';
import { ButtonColor, ButtonMode, ButtonSize } from '../buttons/buttonOptions';
import { GorlinIconButton } from '../buttons/GorlinIconButton';
import { GorlinIcons } from '../icons';
import { FocusingFrame } from '../input/FocusingFrame';
import { inputLook } from '../input/inputLook';
import type { InputSizeType } from '../input/inputSizes';
import { useSharedInput } from '../input/useSharedInput';
import { GorlinText } from '../text/GorlinText';
import { TextVariant } from '../text/TextVariant';
import { useGorlinTheme } from '../theme/GorlinThemeContext';
import { createStyles } from './fieldStyles';
import { HelperText } from './HelperText';
import { InputTitle } from './InputTitle';

export interface InputProps extends Omit<TextInputProps, 'style'> {
  ref?: Ref<TextInput>;
  /** A label above the field. */
  title?: string;
  /** A line under the field; with `hasError`, what is wrong. */
  helperText?: string;
  hasError?: boolean;
  isSuccess?: boolean;
  size?: InputSizeType;
  /** Shown by fields that take numbers. */
  unitLabel?: string;
  /** At the ends of a single line. The right one takes the place of the unit and of the clear button. */
  leftComponent?: ReactNode;
  rightComponent?: ReactNode;
  onClear?: () => void;
  /** Of the frame. */
  containerStyle?: StyleProp<ViewStyle>;
  /**
   * Of the frame as well; it comes after `containerStyle` and wins over it.
   */
  style?: StyleProp<ViewStyle>;
  /** Of the text. */
  inputStyle?: StyleProp<TextStyle>;
}

const takesNumbers = (keyboardType: TextInputProps['keyboardType']) =>
  keyboardType === 'numeric' || keyboardType === 'number-pad';

const TextField = ({
  ref,
  title,
  helperText,
  hasError = false,
  isSuccess = false,
  multiline = false,
  size = 'small',
  unitLabel,
  leftComponent,
  rightComponent,
  onClear,
  containerStyle,
  style,
  inputStyle,
  onFocus,
  onBlur,
  ...platformInput
}: InputProps) => {
  const { theme } = useGorlinTheme();
  const { gorlinChips } = theme;
  const { keyboardType, editable, value, onChangeText } = platformInput;
  const { input, attach } = useSharedInput(ref);
  const [isFocused, setFocused] = useState(false);
  // A field that changes its keyboard while somebody types stays the field that it was.
  const [isNumeric] = useState(() => takesNumbers(keyboardType));
  // Only an explicit `false` disables; a field without `editable` is enabled.
  const isDisabled = editable === false;
  // Whatever the factory reads must stand in the list below, or the field keeps the look of an
  // earlier state.
  const styles = useMemo(
    () =>
      createStyles({
        gorlinChips,
        size,
        hasError,
        isSuccess,
        isFocused,
        isDisabled,
        isNumeric,
        isMultiline: multiline,
      }),
    [gorlinChips, size, hasError, isSuccess, isFocused, isDisabled, isNumeric, multiline],
  );

  // The owner hears `onClear` first and `onChangeText('')` last. That second call matters for a
  // field with a `value`: its owner has to store the empty text, or the old one is drawn again.
  const clear = () => {
    onClear?.();
    input.current?.clear();
    onChangeText?.('');
  };

  // The first match wins: the owner's component, the unit, a gap, the clear button. So a numeric
  // field with value 6 and unit m shows m and no clear button, while without a unit it shows the
  // button.
  const rightEnd = () => {
    if (rightComponent && !multiline) return rightComponent;
    const gap = <View style={GAP} />;
    if (isNumeric && unitLabel) {
      return (
        <>
          <GorlinText variant={TextVariant.Label1Bold} style={styles.unitLabel}>
            {unitLabel}
          </GorlinText>
          {gap}
        </>
      );
    }
    // An owner who passes no `value` gets no clear button, whatever has been typed.
    if (!value || multiline) return gap;
    return (
      <GorlinIconButton
        iconName={GorlinIcons.Clear}
        mode={ButtonMode.Text}
        size={ButtonSize.Small}
        color={ButtonColor.UI1}
        disabled={isDisabled}
        accessibilityLabel={t('clear')}
        onPress={clear}
      />
    );
  };

  // Order decides here. The owner may replace the label, the placeholder colour and what inputLook
  // gives, since they stand before the spread; the ref, `multiline` and the focus handlers stand
  // after it and can't be replaced. In the frame's style, the height for several lines comes after
  // the height by size, and the owner's styles come last.
  return (
    <View>
      <InputTitle title={title} />
      <FocusingFrame
        input={input}
        disabled={isDisabled}
        style={[styles.inputContainer, multiline && MULTILINE, containerStyle, style]}
      >
        {leftComponent && !multiline ? (
          <View style={styles.leftComponentWrapper}>{leftComponent}</View>
        ) : null}
        <TextInput
          accessibilityLabel={title}
          placeholderTextColor={gorlinChips.UI1Default.subOn}
          {...inputLook(theme)}
          {...platformInput}
          {...(hasError && { 'aria-invalid': true })}
          ref={attach}
          multiline={multiline}
          style={[styles.input, inputStyle]}
          onFocus={(event) => {
            onFocus?.(event);
            setFocused(true);
          }}
          onBlur={(event) => {
            onBlur?.(event);
            setFocused(false);
          }}
        />
        {rightEnd()}
      </FocusingFrame>
      <HelperText text={helperText} hasError={hasError} />
    </View>
  );
};

const GAP = { width: 16 };
const MULTILINE = { height: 108 };

/** The full text field: title, states, a unit or a clear button, and a line of help. */
export const Input = memo(TextField);
Input.displayName = 'Input';
