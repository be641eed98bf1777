import { type ComponentProps, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GorlinTextArea } from '@/design';
import type { Story } from '../browser/story';

const BasicTextArea = ({ value, ...area }: ComponentProps<typeof GorlinTextArea>) => {
  const [text, setText] = useState(value);
  return (
    <View style={styles.whole}>
      <GorlinTextArea {...area} value={text} onChangeText={setText} />
    </View>
  );
};

const basic: Story = ({ knobs }) => (
  <BasicTextArea
    title={knobs.text('title', 'Title')}
    placeholder={knobs.text('placeholder', 'type_here')}
    value="type here"
  />
);

const disabled: Story = ({ knobs }) => (
  <View style={styles.whole}>
    <GorlinTextArea
      editable={false}
      title={knobs.text('title', 'Title')}
      value={knobs.text('value', '')}
      placeholder={knobs.text('placeholder', 'type_here')}
    />
  </View>
);

const error: Story = ({ knobs }) => {
  const value = knobs.text('value', 'Error');
  return (
    <BasicTextArea
      key={value}
      hasError
      value={value}
      placeholder={knobs.text('placeholder', 'type_here')}
      helperText={knobs.text('error', 'Error example text')}
    />
  );
};

const styles = StyleSheet.create({ whole: { width: '100%' } });

export default { basic, disabled, error };
