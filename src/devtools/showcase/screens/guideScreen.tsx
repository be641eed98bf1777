/*
 * Shows TrollingMotorGuideScreen with its different ways of offering buttons: one to three
 * separate button props, a list of buttons, or a ready bottom panel. The guide helper supplies the
 * title, the detail text and a framed child, and each story adds only the props that set it apart.
 */
import { StyleSheet } from 'react-native';
import { type GuideScreenProps, TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { PaperText, PaperView } from '@/ui/paper';
import type { Story, StoryArgs } from '../browser/story';
import { sampleButtons, samplePanel, writtenButtons } from './sampleButtons';

/**
 * waysOf runs at each draw with the story's args, so the buttons follow their knobs. Its result is
 * spread after title and detailInfo and would replace them if it named them.
 */
const guide =
  (waysOf: (args: StoryArgs) => Partial<GuideScreenProps>): Story =>
  (args) => (
    <TrollingMotorGuideScreen
      title={args.knobs.text('title', 'title')}
      detailInfo={args.knobs.text('detailInfo', 'detailInfo')}
      {...waysOf(args)}
    >
      <PaperView style={styles.frame}>
        <PaperText>Here is a children view</PaperText>
      </PaperView>
    </TrollingMotorGuideScreen>
  );

const styles = StyleSheet.create({
  frame: { width: '100%', padding: 16, borderWidth: 1, borderColor: 'grey' },
});

export default {
  OriginalWithPrimaryButton: guide((args) => ({ primaryButton: sampleButtons(args).first })),
  OriginalWithTwoButtons: guide((args) => {
    const { first, second } = sampleButtons(args);
    return { primaryButton: first, secondaryButton: second };
  }),
  OriginalWithThreeButtons: guide((args) => {
    const { first, second, third } = sampleButtons(args);
    return { primaryButton: first, secondaryButton: second, tertiaryButton: third };
  }),
  OriginalWithButtons: guide((args) => ({ buttons: writtenButtons(args, 5) })),
  VerticalBottomPanelTwoButtons: guide((args) => ({ bottomPanel: samplePanel(args, 2) })),
  HorizontalBottomPanelThreeButtons: guide((args) => ({ bottomPanel: samplePanel(args, 3, true) })),
};
