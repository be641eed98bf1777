import { StyleSheet, View } from 'react-native';
import { ProgressArc } from '@/design/progress/ProgressArc';
import { useShare } from '@/design/progress/useShare';
import { PaperText } from '@/ui/paper';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';

const SIZE = 120;
const WIDTH = 10;

export const TransferRing = ({ percentage }: { percentage: number }) => {
  const { colors } = useComposedTheme();
  return (
    <View
      accessible
      role="progressbar"
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={percentage}
      style={styles.ring}
    >
      <ProgressArc
        diameter={SIZE}
        width={WIDTH}
        share={useShare(percentage, false, 300)}
        color={colors.primary}
        trackColor={colors.divider}
      />
      <View style={[StyleSheet.absoluteFill, styles.middle]}>
        <PaperText style={styles.text}>{percentage}%</PaperText>
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  ring: { width: SIZE, height: SIZE },
  middle: { alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 24 },
});
