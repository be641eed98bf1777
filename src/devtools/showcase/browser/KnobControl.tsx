/*
 * Turns a knob into the control that fits its kind and reports each usable new value. Text, switch
 * and dropdown report directly. Numbers and objects go through a text field with a pair of
 * functions, one to write the value as text and one to read it back, where undefined means that
 * the text cannot be read yet.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GorlinDropdown, GorlinSwitch, GorlinText, Input, TextVariant } from '@/design';
import type { InputProps } from '@/design/textField/Input';
import type { Knob } from './knobs';

interface Props {
  knob: Knob;
  onChange: (value: Knob['value']) => void;
}

const Field = (input: InputProps) => (
  <View style={styles.field}>
    <Input {...input} />
  </View>
);

/** Keeps what is typed, and reports it whenever it can be read. */
const WrittenField = <Value,>({
  label,
  value,
  write,
  read,
  onChange,
  ...input
}: {
  label: string;
  value: Value;
  write: (value: Value) => string;
  read: (text: string) => Value | undefined;
  onChange: (value: Value) => void;
} & Pick<InputProps, 'multiline' | 'containerStyle'>) => {
  // Written once, at mount. Were the text derived from the value at each render, typing "1." would
  // turn back into "1" at once, and no decimals could be entered.
  const [text, setText] = useState(() => write(value));
  return (
    <Field
      {...input}
      title={label}
      value={text}
      hasError={read(text) === undefined}
      inputMode="text"
      autoCapitalize="none"
      autoCorrect={false}
      onChangeText={(next) => {
        setText(next);
        const typed = read(next);
        // Unreadable text stays in the field, marked as an error, while the knob keeps its last
        // good value.
        if (typed !== undefined) onChange(typed);
      }}
    />
  );
};

const writeNumbers = (numbers: readonly number[]) => numbers.join(', ');
const readNumbers = (count: number) => (text: string) => {
  // An empty part becomes NaN because Number('') is 0. With a count of 2, "1, 2" gives [1, 2],
  // while "1, " gives [1, NaN] and is refused, as is "1, 2, 3" for its length.
  const numbers = text.split(',').map((part) => Number(part.trim() || Number.NaN));
  return numbers.length === count && numbers.every(Number.isFinite) ? numbers : undefined;
};

const writeObject = (value: object) => JSON.stringify(value, null, 2);
const readObject = (text: string): object | undefined => {
  try {
    const value: unknown = JSON.parse(text);
    // Arrays pass as well, which knobs that hold a list need. Null, bare numbers and strings are
    // refused although they are valid JSON.
    return typeof value === 'object' && value ? value : undefined;
  } catch {
    return undefined;
  }
};

export const KnobControl = ({ knob, onChange }: Props) => {
  const { label } = knob;
  switch (knob.kind) {
    case 'text':
      return <Field title={label} value={knob.value} onChangeText={onChange} />;
    // Wrapped in an array of one to share the reader of lists: "7" is read as [7] and reported as
    // 7, and "7, 8" is refused.
    case 'number':
      return (
        <WrittenField
          label={label}
          value={[knob.value]}
          write={writeNumbers}
          read={readNumbers(1)}
          onChange={([value]) => value !== undefined && onChange(value)}
        />
      );
    // The present value sets how many numbers are wanted, so a knob holding [0, 0, 1] takes
    // exactly three.
    case 'numbers':
      return (
        <WrittenField
          label={label}
          value={knob.value}
          write={writeNumbers}
          read={readNumbers(knob.value.length)}
          onChange={onChange}
        />
      );
    case 'object':
      return (
        <WrittenField
          multiline
          containerStyle={styles.object}
          label={label}
          value={knob.value}
          write={writeObject}
          read={readObject}
          onChange={onChange}
        />
      );
    case 'yesNo':
      return (
        <View style={styles.row}>
          <GorlinText variant={TextVariant.Label1Regular} style={styles.label}>
            {label}
          </GorlinText>
          <GorlinSwitch value={knob.value} onValueChange={onChange} accessibilityLabel={label} />
        </View>
      );
    case 'choice':
      return (
        <GorlinDropdown
          title={label}
          data={knob.choices}
          defaultValue={knob.value}
          onChangeItem={(value) => onChange(String(value))}
        />
      );
  }
};

const styles = StyleSheet.create({
  // As far from the next one as a dropdown.
  field: { paddingBottom: 20 },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 48, paddingBottom: 8 },
  label: { flex: 1 },
  object: { height: 240 },
});
