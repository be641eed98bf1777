/*
 * Draws progress rings in three sizes below one another, at a fixed progress, as a loop, or around
 * an icon that is looked up by name.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { GorlinCircularProgress, GorlinCircularProgressSize, GorlinIcons } from '@/design';
import type { Story } from '../browser/story';

const { Small, Medium, Large } = GorlinCircularProgressSize;

/**
 * Size and duration follow the spread, so a story cannot change them.
 */
const rings = (props: ComponentProps<typeof GorlinCircularProgress>) => (
  <View style={styles.rings}>
    {[Small, Medium, Large].map((size) => (
      <GorlinCircularProgress key={size} {...props} size={size} animationDuration={2000} />
    ))}
  </View>
);

const withIcon: Story = ({ knobs, action }) => {
  // The typed text must equal an icon's value exactly. Anything else, such as a half-typed name,
  // finds nothing and leaves the icon name undefined.
  const text = knobs.text('text', 'stop');
  return rings({
    progress: 80,
    iconName: Object.values(GorlinIcons).find((name) => name === text),
    onPress: action('iconOnPress'),
  });
};

const styles = StyleSheet.create({ rings: { alignItems: 'center', gap: 24 } });

export default {
  Basic: (() => rings({ progress: 65 })) satisfies Story,
  Loop: (() => rings({ loop: true })) satisfies Story,
  'Basic with icon': withIcon,
};
