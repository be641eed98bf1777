/*
 * Draws a bordered button for a bench and catches whatever its handler throws, logging it under
 * the button's label so that a failed action does not end as an unhandled rejection.
 */
import { StyleSheet } from 'react-native';
import { devWarn } from '@/core/liveLog/developmentLog';
import { PaperButton, type ThemeProp, withTheme } from '@/ui/paper';

interface Props {
  label: string;
  /** May fail: what came of it stands in the state, which the bench shows. */
  onPress?: () => unknown;
  disabled?: boolean;
  /** Stands out, on yellow. */
  isMarked?: boolean;
}

export const BenchButton = withTheme(function BenchButton({
  theme,
  label,
  onPress,
  disabled,
  isMarked = false,
}: Props & ThemeProp) {
  return (
    <PaperButton
      text={label}
      disabled={disabled}
      onPress={async () => {
        try {
          // Awaited inside the try, so a rejected promise lands in the catch just as a synchronous
          // throw does. Without a handler nothing happens.
          await onPress?.();
        } catch (error) {
          devWarn(label, error);
        }
      }}
      tintColor={isMarked ? theme.colors.black : undefined}
      containerStyle={[
        styles.outline,
        { borderColor: theme.colors.primary },
        isMarked && { backgroundColor: theme.colors.yellow },
      ]}
    />
  );
});

const styles = StyleSheet.create({ outline: { borderWidth: 1 } });
