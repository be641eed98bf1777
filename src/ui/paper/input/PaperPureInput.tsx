import { type ComponentProps, type Ref, useImperativeHandle, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { TextInput } from 'react-native-paper';

type FieldProps = ComponentProps<typeof TextInput>;

/** What a reference to a field can do. */
export interface FieldHandle {
  focus: () => void;
  blur: () => void;
  clear: () => void;
}

export interface PaperPureInputProps extends Omit<FieldProps, 'ref'> {
  inputRef?: Ref<FieldHandle>;
}

/** The material field with the margins of this kit, and nothing under it. */
export const PaperPureInput = ({
  inputRef,
  mode = 'flat',
  multiline = false,
  label,
  style,
  ...field
}: PaperPureInputProps) => {
  const input = useRef<FieldHandle>(null);
  useImperativeHandle(inputRef, () => ({
    focus: () => input.current?.focus(),
    blur: () => input.current?.blur(),
    clear: () => input.current?.clear(),
  }));
  return (
    <TextInput
      // The material label is only drawn.
      accessibilityLabel={typeof label === 'string' ? label : undefined}
      {...field}
      label={label}
      ref={(handle: FieldHandle | null) => {
        input.current = handle;
      }}
      mode={mode}
      multiline={multiline}
      style={[styles.field, multiline && styles.multiline, style]}
    />
  );
};

const styles = StyleSheet.create({
  field: { marginTop: 10, marginHorizontal: 6, borderTopLeftRadius: 4, borderTopRightRadius: 4 },
  multiline: { marginTop: 20 },
});
