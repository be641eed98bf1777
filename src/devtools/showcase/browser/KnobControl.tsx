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

const toNumbers = (text: string) => text.split(',').map((part) => Number(part.trim() || Number.NaN));

/** Keeps what is typed, and reports it whenever it can be read as numbers. */
const NumbersField = ({
  label,
  numbers,
  onChange,
}: {
  label: string;
  numbers: readonly number[];
  onChange: (numbers: readonly number[]) => void;
}) => {
  const [text, setText] = useState(numbers.join(', '));
  const typed = toNumbers(text);
  const isReadable = typed.length === numbers.length && typed.every(Number.isFinite);
  return (
    <Field
      title={label}
      value={text}
      hasError={!isReadable}
      inputMode="text"
      onChangeText={(next) => {
        setText(next);
        const read = toNumbers(next);
        if (read.length === numbers.length && read.every(Number.isFinite)) onChange(read);
      }}
    />
  );
};

export const KnobControl = ({ knob, onChange }: Props) => {
  const { label } = knob;
  switch (knob.kind) {
    case 'text':
      return <Field title={label} value={knob.value} onChangeText={onChange} />;
    case 'number':
      return (
        <NumbersField
          label={label}
          numbers={[knob.value]}
          onChange={([value]) => value !== undefined && onChange(value)}
        />
      );
    case 'numbers':
      return <NumbersField label={label} numbers={knob.value} onChange={onChange} />;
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
});
