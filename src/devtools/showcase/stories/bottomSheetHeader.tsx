/*
 * Stacks variants of a sheet header in two stories, one for the left button and one for the icon
 * that cannot be pressed. Both take their title, caption and press handler from one helper, so a
 * knob changes every header that spreads the shared props.
 */
import { StyleSheet, View } from 'react-native';
import { GorlinBottomSheetHeader, GorlinIcons } from '@/design';
import type { Story, StoryArgs } from '../browser/story';

/**
 * The close button and the left button get the same handler, so a press on either is reported as
 * 'itemOnPress'.
 */
const partsOf = ({ knobs, action }: StoryArgs) => {
  const press = action('itemOnPress');
  return {
    press,
    header: {
      title: knobs.text('title', 'Title banner'),
      caption: knobs.text('caption', 'Caption'),
      closeAction: press,
    },
  };
};

const Default: Story = (args) => {
  const { header, press } = partsOf(args);
  return (
    <View style={styles.headers}>
      <GorlinBottomSheetHeader {...header} />
      <GorlinBottomSheetHeader {...header} leftButtonAction={press} leftButtonIconType="back" />
      <GorlinBottomSheetHeader {...header} leftButtonAction={press} leftButtonIconType="collapse" />
    </View>
  );
};

const Inspection: Story = (args) => {
  const { header, press } = partsOf(args);
  // A copy, so that the first header in the stack still goes without the icon. The header with the
  // two rows of coordinates spreads neither object, so the title and caption knobs do not reach
  // it.
  const cleared = { ...header, nonInteractiveIcon: GorlinIcons.Clear };
  return (
    <View style={styles.headers}>
      <GorlinBottomSheetHeader {...header} />
      <GorlinBottomSheetHeader
        title={'N 57° 43.254"'}
        titleSecondRow={'E 10° 35.192"'}
        closeAction={press}
        nonInteractiveIcon={GorlinIcons.Cursor}
      />
      <GorlinBottomSheetHeader {...cleared} />
      <GorlinBottomSheetHeader {...cleared} leftButtonAction={press} leftButtonIconType="collapse" />
    </View>
  );
};

const styles = StyleSheet.create({ headers: { width: '100%', gap: 8 } });

export default { Default, Inspection };
