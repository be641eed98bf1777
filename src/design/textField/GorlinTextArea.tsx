import { memo, type RefObject, useEffect } from 'react';
import type { StyleProp, TextInput, TextStyle } from 'react-native';
import { Input, type InputProps } from './Input';

interface Props extends Omit<InputProps, 'ref' | 'multiline' | 'inputStyle' | 'style'> {
  /** Puts the cursor into the text, or takes it out. Needs `inputRef`. */
  focused?: boolean;
  inputRef?: RefObject<TextInput | null>;
  /** Of the text. */
  style?: StyleProp<TextStyle>;
}

/** A text of several lines, such as a note. */
export const GorlinTextArea = memo(function GorlinTextArea({
  focused = false,
  inputRef,
  maxLength = 2000,
  style,
  ...field
}: Props) {
  useEffect(() => {
    if (focused) inputRef?.current?.focus();
    else inputRef?.current?.blur();
  }, [focused, inputRef]);

  return <Input {...field} ref={inputRef} multiline maxLength={maxLength} inputStyle={style} />;
});
