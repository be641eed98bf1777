import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { PaperTouchableListItem } from '@/ui/paper';
import { IconCircle } from '@/ui/paper/icons/IconCircle';

interface Props {
  title: string;
  subtitle?: string;
  /** With it, the row begins with a box. */
  onCheck?: () => void;
  isChecked?: boolean;
  /** Something behind the row is hidden on the chart. */
  showWarningIcon?: boolean;
  /** The row leads to more. */
  showRightIcon?: boolean;
  onPress?: () => void;
  disabled?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
}

/** One row of the chart's settings. */
export const ChartSettingsSelectionItem = ({
  showWarningIcon = false,
  showRightIcon = false,
  disabled = false,
  ...row
}: Props) => (
  <View style={disabled && styles.disabled}>
    <PaperTouchableListItem {...row} disabled={disabled} icon={showRightIcon ? 'chevron-right' : undefined}>
      {showWarningIcon ? <IconCircle icon="alert-circle" /> : null}
    </PaperTouchableListItem>
  </View>
);

// The row itself fades to 0.4; together that is as faint as the other settings are.
const styles = StyleSheet.create({ disabled: { opacity: 0.5 } });
