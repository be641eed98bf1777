import { StyleSheet, View } from 'react-native';
import { GorlinSlider } from '@/design';
import type { Knobs } from '../browser/knobs';
import type { Story } from '../browser/story';

const range = (knobs: Knobs, min: number, max: number) => ({
  max: knobs.number('max', max),
  min: knobs.number('min', min),
  step: knobs.number('step', 1),
});

const states = (knobs: Knobs) => {
  const disabled = knobs.yesNo('disabled', false);
  const vertical = knobs.yesNo('vertical', false);
  // Turned, a slider is as high as it was wide.
  return { disabled, vertical, wrapperStyle: vertical ? styles.upright : styles.whole };
};

const Default: Story = ({ knobs, action }) => (
  <GorlinSlider
    accessibilityLabel="Depth"
    {...range(knobs, 0, 40)}
    value={knobs.number('value', 5)}
    {...states(knobs)}
    onChange={action('onDrag')}
  />
);

const StartFromZero: Story = ({ knobs, action }) => (
  <GorlinSlider
    accessibilityLabel="Depth"
    {...range(knobs, -90, 90)}
    value={knobs.number('value', -30)}
    startFromZero={knobs.yesNo('startFromZero', true)}
    {...states(knobs)}
    onChange={action('onDrag')}
  />
);

const MARKS = [0, 10, 20, 30, 40];

const WithTrackMarks: Story = ({ action }) => (
  <View style={styles.whole}>
    {MARKS.map((value) => (
      <GorlinSlider
        key={value}
        accessibilityLabel={`Depth ${value}`}
        min={0}
        max={40}
        step={10}
        value={value}
        trackMarks={MARKS}
        onChange={action('onDrag')}
      />
    ))}
  </View>
);

const Range: Story = ({ knobs, action }) => (
  <GorlinSlider
    accessibilityLabel="Depth"
    {...range(knobs, -90, 90)}
    value={knobs.numbers('value', [-30, 30])}
    {...states(knobs)}
    onChange={action('onDrag')}
  />
);

const styles = StyleSheet.create({ whole: { width: '100%' }, upright: { width: 240, marginVertical: 90 } });

export default { Default, 'Start from zero': StartFromZero, 'With track marks': WithTrackMarks, Range };
