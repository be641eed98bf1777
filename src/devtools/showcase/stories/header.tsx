/*
 * Shows a header with both a back and a close action, and then three headers below one another:
 * one without a title, a large one and a small one with a title too long for its line. Knobs
 * expand them and change their texts, and the buttons report through named actions.
 */
import { StyleSheet, View } from 'react-native';
import { ButtonColor, ButtonMode, ButtonSize, GorlinHeader, GorlinIconButton, GorlinIcons } from '@/design';
import type { Story } from '../browser/story';

const withBackAction: Story = ({ knobs, action }) => (
  <View style={styles.headers}>
    <GorlinHeader
      title={knobs.text('title', 'Title banner')}
      description={knobs.text('description', 'Caption')}
      expanded={knobs.yesNo('expanded', false)}
      nonInteractiveIcon={GorlinIcons.Cursor}
      backAction={action('backAction')}
      closeAction={action('closeAction')}
    />
  </View>
);

/**
 * Each header has an expanded knob with a name of its own, so one can be opened while the others
 * stay closed. The description knob is shared by the two headers that have a title.
 */
const withIcon: Story = ({ knobs, action }) => {
  const description = knobs.text('description', 'Caption');
  // Spread into all three headers, so a press on any of their close buttons is reported under the
  // same name. The menu button of the last header reports separately.
  const close = { closeAction: action('closeAction') };
  return (
    <View style={styles.headers}>
      <GorlinHeader
        {...close}
        backAction={action('backAction')}
        expanded={knobs.yesNo('expanded empty', false)}
      />
      <GorlinHeader
        {...close}
        isLargeSize
        title="Title banner Large"
        description={description}
        expanded={knobs.yesNo('expanded large', false)}
        nonInteractiveIcon={GorlinIcons.Cursor}
      />
      <GorlinHeader
        {...close}
        title="Title banner small with long title to check overflow"
        description={description}
        expanded={knobs.yesNo('expanded small', false)}
        nonInteractiveIcon={GorlinIcons.Cursor}
        extraActions={
          <GorlinIconButton
            iconName={GorlinIcons.Utility}
            mode={ButtonMode.Text}
            color={ButtonColor.UI1}
            size={ButtonSize.Small}
            accessibilityLabel="Menu"
            onPress={action('on menu press')}
          />
        }
      />
    </View>
  );
};

const styles = StyleSheet.create({ headers: { width: '100%', gap: 8 } });

export default { 'With back action': withBackAction, 'With nonInteractiveIcon ': withIcon };
