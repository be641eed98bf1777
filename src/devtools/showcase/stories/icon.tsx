/*
 * Shows one icon with knobs for its name, size and colour, and a list of all icons with their
 * names.
 */
import { FlatList, StyleSheet, View } from 'react-native';
import { GorlinIcon, GorlinIcons, GorlinText } from '@/design';
import type { Story } from '../browser/story';
import { FillingView } from './FillingView';

const Basic: Story = ({ knobs, theme }) => {
  // Black in a dark theme is passed on as undefined, which leaves the colour to the icon itself.
  // The other choices go through unchanged in either theme.
  const color = knobs.choice('icon color', ['green', 'cyan', 'red', 'purple', 'black'], 'black');
  return (
    <GorlinIcon
      name={knobs.choice('icon name', GorlinIcons, GorlinIcons.Ac)}
      size={knobs.number('icon size', 24)}
      // Black is what an icon is on paper. On the dark it would not be there.
      color={color === 'black' && theme.dark ? undefined : color}
    />
  );
};

/**
 * The list mounts its rows bit by bit, for which it needs a bounded height, given here by the
 * filling view. Icon values serve as keys and so have to differ.
 */
const List: Story = () => (
  <FillingView>
    <FlatList
      data={Object.values(GorlinIcons)}
      keyExtractor={(name) => name}
      renderItem={({ item }) => (
        <View style={styles.row}>
          <GorlinIcon name={item} size={24} />
          <GorlinText>{item}</GorlinText>
        </View>
      )}
    />
  </FillingView>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 16, paddingVertical: 6 },
});

export default { Basic, List };
