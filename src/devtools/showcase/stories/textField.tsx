import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GorlinIcon, GorlinIcons, Input } from '@/design';
import type { InputProps } from '@/design/textField/Input';
import type { Story } from '../browser/story';
import { FieldStates } from './FieldStates';

const VARIATIONS: readonly InputProps[] = [
  { maxLength: 10 },
  { multiline: true },
  { keyboardType: 'numeric' },
];

/** Three kinds of fields with one text. */
const FieldsOfOneText = (shared: InputProps) => {
  const [text, setText] = useState('');
  return (
    <View style={styles.fields}>
      {VARIATIONS.map((own) => (
        <Input key={Object.keys(own).join()} {...shared} {...own} value={text} onChangeText={setText} />
      ))}
    </View>
  );
};

const basic: Story = ({ knobs }) => {
  const texts = {
    title: knobs.text('title', 'Title'),
    placeholder: knobs.text('placeholder', 'type_here'),
    helperText: knobs.text('helper text', 'Helper text'),
  };
  return (
    <FieldStates>
      {({ hasError, isSuccess, isDisabled }) => (
        <FieldsOfOneText
          {...texts}
          size="small"
          hasError={hasError}
          isSuccess={isSuccess}
          editable={!isDisabled}
          leftComponent={<GorlinIcon name={GorlinIcons.Search} size={24} />}
        />
      )}
    </FieldStates>
  );
};

const sizes: Story = () => (
  <View style={styles.sizes}>
    {(['small', 'large'] as const).map((size) => (
      <Input key={size} size={size} placeholder={size} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  fields: { gap: 16 },
  sizes: { width: '100%', gap: 8 },
});

export default { basic, sizes };
