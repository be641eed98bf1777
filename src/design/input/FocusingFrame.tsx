import type { ReactNode, RefObject } from 'react';
import { Platform, Pressable, type StyleProp, type TextInput, type ViewStyle } from 'react-native';

interface Props {
  input: RefObject<TextInput | null>;
  disabled: boolean;
  /** What a press beside the text does instead. */
  onPressBeside?: () => void;
  style: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** The frame of a text input: wherever it is pressed, the cursor goes into the text. */
export const FocusingFrame = ({ input, disabled, onPressBeside, style, children }: Props) => {
  const focus = () => input.current?.focus();

  // A browser takes the focus out of the text at every press beside it, and a phone doesn't.
  const keepFocus = (press: { target: unknown; preventDefault(): void }) => {
    if (press.target !== input.current) press.preventDefault();
  };

  return (
    <Pressable
      accessible={false}
      tabIndex={-1}
      disabled={disabled}
      onPress={({ target }) => {
        if (onPressBeside && target !== input.current) onPressBeside();
        else focus();
      }}
      // A dialog that opens focuses the first thing that it can, which would be the frame.
      onFocus={focus}
      style={style}
      {...(Platform.OS === 'web' && { onMouseDown: keepFocus })}
    >
      {children}
    </Pressable>
  );
};
