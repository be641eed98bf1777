/*
 * Shows a guide screen in two forms: a step with all four buttons, and a long list above a panel
 * at the bottom. The screen takes its middle part as children, which is a spinner or nothing in
 * the first story and the rows of the list in the second.
 */
import { StyleSheet } from 'react-native';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { PaperActivityIndicator, PaperText, PaperView } from '@/ui/paper';
import type { Story } from '../browser/story';

/**
 * The disabled knob reaches the first button alone. Each button reports under a name of its own,
 * so they can be told apart.
 */
const step: Story = ({ knobs, action }) => (
  <TrollingMotorGuideScreen
    step={knobs.text('step', 'Step 2 of 4')}
    title={knobs.text('title', 'Connect to Foredeck’s Wi-Fi')}
    detailInfo={knobs.text(
      'detailInfo',
      'Stay near the chartplotter, and accept when your phone asks to join its network.',
    )}
    primaryButton={{
      text: 'Connect',
      disabled: knobs.yesNo('disabled', false),
      onPress: action('connect'),
    }}
    secondaryButton={{ text: 'Connect by hand', onPress: action('by hand') }}
    tertiaryButton={{ text: 'Cancel', onPress: action('cancel') }}
    quaternaryButton={{ text: 'I can’t find the network', onPress: action('not found') }}
  >
    {knobs.yesNo('waiting', false) ? <PaperActivityIndicator size={120} /> : null}
  </TrollingMotorGuideScreen>
);

/**
 * The number knob sets how many rows there are, to try the list both shorter and longer than the
 * screen. Counting starts at 1, so 12 gives 'Boat network 1' to 'Boat network 12', and 0 gives an
 * empty list. The names differ, which lets them serve as keys.
 */
const panel: Story = ({ knobs }) => (
  <TrollingMotorGuideScreen
    title="No code in sight?"
    detailInfo="We can find your devices on the boat network. Choose the one that they are on."
    contentStyle={styles.networks}
    showBottomShadow={knobs.yesNo('showBottomShadow', true)}
    bottomStyle={styles.panel}
    bottomPanel={<PaperText>Not in the list above?</PaperText>}
  >
    {Array.from({ length: knobs.number('networks', 12) }, (_, place) => `Boat network ${place + 1}`).map(
      (network) => (
        <PaperView key={network} style={styles.frame}>
          <PaperText>{network}</PaperText>
        </PaperView>
      ),
    )}
  </TrollingMotorGuideScreen>
);

const styles = StyleSheet.create({
  frame: { width: '100%', padding: 16, borderWidth: 1, borderColor: 'grey' },
  networks: { gap: 8 },
  panel: { alignItems: 'center', paddingTop: 16 },
});

export default {
  'A step with every way on': step,
  'A list above a panel': panel,
};
