/*
 * Shows two cards, one with picture, icons and a second button, the other without them, so that
 * both layouts can be compared with the same texts.
 */
import picture from '@assets/pictures/connect_devices.png';
import { StyleSheet, View } from 'react-native';
import { CardItem } from '@/ui/guide/CardItem';
import type { Story } from '../browser/story';

const cards: Story = ({ knobs, action }) => {
  const title = knobs.text('title', 'Foredeck');
  const subtitle = knobs.text('subtitle', 'Chartplotter with 9-inch screen');
  // Both cards share this object: the knob disables the two buttons together, and either one
  // reports 'connect'.
  const primaryButton = {
    text: 'Connect',
    disabled: knobs.yesNo('disabled', false),
    onPress: action('connect'),
  };
  return (
    <View style={styles.list}>
      <CardItem
        title={title}
        subtitle={subtitle}
        imageSource={picture}
        icon="alert-circle-outline"
        connectionIcon="wifi"
        primaryButton={primaryButton}
        secondaryButton={{ text: 'Details', onPress: action('details') }}
        testID="first"
      />
      <CardItem title={title} subtitle={subtitle} primaryButton={primaryButton} testID="second" />
    </View>
  );
};

/**
 * Fills a frame of 400 entirely, but stops at 600 in one of 900.
 */
const styles = StyleSheet.create({ list: { width: '100%', maxWidth: 600, gap: 16 } });

export default { 'with picture, and without': cards };
