import type { StyleProp, ViewStyle } from 'react-native';
import { View } from 'react-native';
import { GorlinCheckbox } from '@/design/choice/GorlinCheckbox';
import { WithChips } from '../theme/WithChips';
import { useChoiceChips } from './useChoiceChips';

interface PaperCheckboxProps {
  checked?: boolean;
  /** The box shows a change once its owner hands it in. */
  onPress?: () => void;
  /** Of the checked box. */
  color?: string;
  /** Of the outline of the empty one. */
  uncheckedColor?: string;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  accessibilityLabel?: string;
}

export const PaperCheckbox = ({
  checked = false,
  onPress,
  color,
  uncheckedColor,
  style,
  ...box
}: PaperCheckboxProps) => (
  <View style={style}>
    <WithChips chips={useChoiceChips(color, uncheckedColor)}>
      <GorlinCheckbox {...box} value={checked} onPress={() => onPress?.()} />
    </WithChips>
  </View>
);
