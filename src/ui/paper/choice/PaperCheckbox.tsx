import type { StyleProp, ViewStyle } from 'react-native';
import { View } from 'react-native';
import { GorlinCheckbox } from '@/design/choice/GorlinCheckbox';

export interface PaperCheckboxProps {
  checked?: boolean;
  /** The box shows a change once its owner hands it in. */
  onPress?: () => void;
  /** Of the checked box. */
  color?: string;
  uncheckedColor?: string;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  accessibilityLabel?: string;
}

export const PaperCheckbox = ({
  checked = false,
  onPress,
  style,
  uncheckedColor,
  ...box
}: PaperCheckboxProps) => (
  <View style={style}>
    <GorlinCheckbox {...box} value={checked} onPress={() => onPress?.()} />
  </View>
);
