import { type StyleProp, View, type ViewStyle } from 'react-native';
import { GorlinSlider } from '@/design/slider/GorlinSlider';
import { useComposedTheme } from '../theme/composedTheme';
import { WithChips } from '../theme/WithChips';
import { useSliderChips } from './useSliderChips';

interface PaperRangeSliderProps {
  /** The lower and the upper thumb. Both always rest on a step. */
  values: readonly [number, number];
  min: number;
  max: number;
  step?: number;
  /** How long the track is, in points. */
  sliderLength?: number;
  containerStyle?: StyleProp<ViewStyle>;
  onValuesChangeStart?: () => void;
  /** Called during a drag, with the lower value first. */
  onValuesChange?: (values: number[]) => void;
  onValuesChangeFinish?: () => void;
  accessibilityLabel?: string;
}

export const PaperRangeSlider = ({
  values,
  step = 1,
  sliderLength,
  containerStyle,
  onValuesChangeStart,
  onValuesChange,
  onValuesChangeFinish,
  ...slider
}: PaperRangeSliderProps) => {
  const { primaryDark } = useComposedTheme().colors;
  return (
    <View style={[{ width: sliderLength }, containerStyle]}>
      <WithChips chips={useSliderChips(primaryDark)}>
        <GorlinSlider
          {...slider}
          value={values}
          step={step}
          onSlidingStart={onValuesChangeStart && (() => onValuesChangeStart())}
          onChange={onValuesChange}
          onSlidingComplete={onValuesChangeFinish && (() => onValuesChangeFinish())}
        />
      </WithChips>
    </View>
  );
};
