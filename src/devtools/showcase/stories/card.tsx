/*
 * Three stories of a card, from a bare title to one with icon and subtitle, built by one helper
 * that adds the shared title, width and press handler.
 */
import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { GorlinCard, GorlinIcons } from '@/design';
import type { Story, StoryArgs } from '../browser/story';

/**
 * The extra props are spread first, so they cannot replace the title, the style or the handler.
 */
const card = ({ knobs, action }: StoryArgs, props?: ComponentProps<typeof GorlinCard>) => (
  <GorlinCard
    {...props}
    title={knobs.text('text', 'Text Card')}
    containerStyle={styles.whole}
    onPress={action('itemOnPress')}
  />
);

const withIconAndSubtitle: Story = (args) =>
  card(args, { iconName: GorlinIcons.Success, subtitle: args.knobs.text('subtitle', 'Subtitle') });

const withIcon: Story = (args) => card(args, { iconName: GorlinIcons.Success });

const styles = StyleSheet.create({ whole: { width: '100%' } });

export default {
  'with title, icon and subtitle': withIconAndSubtitle,
  'with title and icon': withIcon,
  'with title': ((args) => card(args)) satisfies Story,
};
