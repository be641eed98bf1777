import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { devWarn } from '@/core/liveLog/developmentLog';
import { PaperButton, type ThemeProp, withTheme } from '@/ui/paper';

interface Props {
  label: string;
  /** May fail: what came of it stands in the state, which the bench shows. */
  onPress?: () => unknown;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

export const BenchButton = withTheme(function BenchButton({
  theme,
  label,
  onPress,
  disabled,
  style,
}: Props & ThemeProp) {
  return (
    <PaperButton
      text={label}
      disabled={disabled}
      onPress={() => {
        Promise.resolve(onPress?.()).catch((error) => devWarn(label, error));
      }}
      containerStyle={[styles.outline, { borderColor: theme.colors.primary }, style]}
    />
  );
});

const styles = StyleSheet.create({ outline: { borderWidth: 1 } });
