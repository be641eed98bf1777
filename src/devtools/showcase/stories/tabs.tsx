import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GorlinTabs } from '@/design';
import type { Story } from '../browser/story';

const ThreeTabs = () => {
  const [selectedIndex, select] = useState(0);
  return (
    <View style={styles.whole}>
      <GorlinTabs items={['Tab1', 'Tab2', 'Tab3']} selectedIndex={selectedIndex} onChange={select} />
    </View>
  );
};

const Basic: Story = () => <ThreeTabs />;

const styles = StyleSheet.create({ whole: { width: '100%' } });

export default { Basic };
