/*
 * Turns the state of a field into style objects built from theme chips. createStyles gathers the
 * whole set for a text field, while the exported helpers give the frame, the text and the size
 * apart. Frame and text choose their colours separately, and in both an error outranks a success.
 */
import { StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { type InputSizeType, inputSizeMap } from '../input/inputSizes';
import { NO_RING } from '../input/inputStyles';
import { TextVariant } from '../text/TextVariant';
import { typography } from '../text/typography';
import type { GorlinChips } from '../theme/chips';

/** What the look of a text field or a dropdown follows from. */
interface FieldState {
  gorlinChips: GorlinChips;
  size: InputSizeType;
  hasError?: boolean;
  isSuccess?: boolean;
  isFocused?: boolean;
  isDisabled?: boolean;
  isNumeric?: boolean;
  isMultiline?: boolean;
}

/**
 * Each later match replaces the look before it, so focus colours the border only where there is
 * neither error nor success. Disabling comes last and changes the border alone: a disabled field
 * with an error keeps the negative surface and takes the stroke of `UI1Disabled`.
 */
export const getInputContainerStylesByStatus = (
  chips: GorlinChips,
  hasError = false,
  isSuccess = false,
  isFocused = false,
  isDisabled = false,
) => {
  const frame = (surface: string, borderColor: string) => ({
    backgroundColor: surface,
    borderColor,
    borderWidth: 1,
  });
  const { UI1Default, PositiveTranslucentActive: positive, NegativeTranslucentActive: negative } = chips;
  let look = frame(UI1Default.surface, isFocused ? UI1Default.subOn : UI1Default.strokeOn);
  if (isSuccess) look = frame(positive.surface, positive.strokeOn);
  if (hasError) look = frame(negative.surface, negative.strokeOn);
  return isDisabled ? frame(look.backgroundColor, chips.UI1Disabled.strokeOn) : look;
};

/** An error shows over a success, and both over a disabled field. */
const contentColors = (
  { UI1Default, UI1Disabled, PositiveTranslucentActive, NegativeTranslucentActive }: GorlinChips,
  hasError: boolean,
  isSuccess: boolean,
  isDisabled: boolean,
) => {
  if (hasError || isSuccess) {
    const { on, subOn } = hasError ? NegativeTranslucentActive : PositiveTranslucentActive;
    return { text: on, unit: subOn };
  }
  return isDisabled
    ? { text: UI1Disabled.subOn, unit: UI1Disabled.strokeOn }
    : { text: UI1Default.on, unit: UI1Default.subOn };
};

/**
 * The flags are all booleans and stand in another order than in getInputContainerStylesByStatus,
 * so the compiler doesn't notice a swap. Several lines have a vertical padding of 12, or 10 in
 * focus; a single line has none and is centred.
 */
export const getInputStyles = (
  chips: GorlinChips,
  hasError = false,
  isSuccess = false,
  isNumeric = false,
  isDisabled = false,
  isMultiline = false,
  isFocused = false,
): TextStyle => ({
  ...typography[isNumeric ? TextVariant.Display5 : TextVariant.BodyRegular],
  textAlign: isNumeric ? 'right' : 'left',
  textAlignVertical: isMultiline ? 'top' : 'center',
  color: contentColors(chips, hasError, isSuccess, isDisabled).text,
  paddingLeft: 16,
  paddingVertical: isMultiline ? (isFocused ? 10 : 12) : 0,
});

export const getStylesBySize = (size: InputSizeType, isFocused: boolean): ViewStyle => ({
  height: inputSizeMap[size],
  paddingHorizontal: isFocused ? 14 : 16,
});

/**
 * In `input`, the left and vertical paddings from getInputStyles refine the zero `padding`, and
 * `minWidth: 0` lets the text shrink in the row beside its neighbours.
 */
export const createStyles = ({
  gorlinChips,
  size,
  hasError = false,
  isSuccess = false,
  isFocused = false,
  isDisabled = false,
  isNumeric = false,
  isMultiline = false,
}: FieldState) =>
  StyleSheet.create({
    inputContainer: {
      ...getInputContainerStylesByStatus(gorlinChips, hasError, isSuccess, isFocused, isDisabled),
      height: inputSizeMap[size],
      width: '100%',
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      borderRadius: 8,
    },
    input: {
      flex: 1,
      minWidth: 0,
      height: '100%',
      padding: 0,
      ...NO_RING,
      ...getInputStyles(gorlinChips, hasError, isSuccess, isNumeric, isDisabled, isMultiline, isFocused),
    },
    leftComponentWrapper: { marginLeft: size === 'large' ? 16 : 12, opacity: isDisabled ? 0.4 : 1 },
    unitLabel: {
      marginLeft: 8,
      marginTop: 2,
      color: contentColors(gorlinChips, hasError, isSuccess, isDisabled).unit,
    },
  });
