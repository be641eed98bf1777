import { type StyleProp, View, type ViewStyle } from 'react-native';
import { GorlinSlider } from '@/design/slider/GorlinSlider';
import { useComposedTheme } from '../theme/composedTheme';
import { WithChips } from '../theme/WithChips';
import { useSliderChips } from './useSliderChips';

interface PaperSliderProps {
  min: number;
  max: number;
  step?: number;
  value: number;
  /** Called while the thumb moves. */
  onChange?: (value: number) => void;
  disabled?: boolean;
  lowerTrackColor?: string;
  upperTrackColor?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  accessibilityLabel?: string;
}

export const PaperSlider = ({
  lowerTrackColor,
  upperTrackColor,
  onChange,
  style,
  testID,
  ...slider
}: PaperSliderProps) => {
  const { primary } = useComposedTheme().colors;
  return (
    <View style={[slider.disabled && { opacity: 0.4 }, style]} testID={testID}>
      <WithChips chips={useSliderChips(lowerTrackColor ?? primary, upperTrackColor)}>
        <GorlinSlider {...slider} onChange={([value = slider.value]) => onChange?.(value)} />
      </WithChips>
    </View>
  );
};
