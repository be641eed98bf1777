import { Pressable, StyleSheet } from 'react-native';
import { GorlinIcon, GorlinIcons, GorlinShadowedView, GorlinText, useGorlinTheme } from '@/design';
import { markColor } from '@/design/theme/markColor';

interface Props {
  title: string;
  isDisabled: boolean;
  isFailed: boolean;
  isCompleted: boolean;
  onPress: () => void;
}

/** One of the calibrations, with how it went. */
export const CalibrationStepButton = ({ title, isDisabled, isFailed, isCompleted, onPress }: Props) => {
  const { theme } = useGorlinTheme();
  const { UI1Default, UI1Disabled } = theme.gorlinChips;
  const { surface, on } = isDisabled ? UI1Disabled : UI1Default;
  return (
    <GorlinShadowedView
      shadowElevation="E1"
      style={{ borderRadius: theme.roundness, backgroundColor: surface }}
    >
      <Pressable role="button" disabled={isDisabled} style={styles.row} onPress={onPress}>
        <GorlinText style={[styles.title, { color: on }]}>{title}</GorlinText>
        {isFailed ? (
          <GorlinIcon name={GorlinIcons.Cross} size={34} color={markColor(theme, 'NegativeDefault')} />
        ) : isCompleted ? (
          <GorlinIcon name={GorlinIcons.Tick} size={34} color={markColor(theme, 'PositiveDefault')} />
        ) : null}
      </Pressable>
    </GorlinShadowedView>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 16, minHeight: 72, paddingHorizontal: 16 },
  title: { flex: 1 },
});
