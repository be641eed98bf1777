import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { GorlinRadioGroup, type RadioEntry, useGorlinTheme } from '@/design';
import type { Story } from '../browser/story';

const DATA = ['a', 'b', 'c'].map((value, index) => ({ value, label: `value${index + 1}` }));

const ThreeOptions = ({ disabled }: { disabled: boolean }) => {
  const { strokeOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const [current, setCurrent] = useState<RadioEntry['value']>('a');
  return (
    <GorlinRadioGroup
      data={DATA}
      currentValue={current}
      disabled={disabled}
      containerStyle={[styles.row, { borderColor: strokeOn }]}
      onValueChange={({ result, data }) => result === 'success' && setCurrent(data.value)}
    />
  );
};

const Basic: Story = ({ knobs }) => <ThreeOptions disabled={knobs.yesNo('disabled', false)} />;

const styles = StyleSheet.create({
  row: { paddingVertical: 8, paddingHorizontal: 12, borderWidth: 1, borderRadius: 4 },
});

export default { Basic };
