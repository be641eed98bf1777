import { StyleSheet, View } from 'react-native';
import { type ThemeProp, withTheme } from '../theme/withTheme';
import { IndeterminateProgress } from './IndeterminateProgress';

interface PaperProgressProps {
  /** Otherwise only the track is drawn. */
  active?: boolean;
  /** A running bar, for work of unknown length. */
  indeterminate?: boolean;
  /** The fraction that is done, from 0 to 1. */
  progress?: number;
  progressColor?: string;
  /** Of the track, which can't be seen without it. */
  backgroundColor?: string;
  /** A run by an automated test, which waits until nothing moves. */
  isE2E?: boolean;
  testID?: string;
}

/** A thin bar under headers and lists. */
export const PaperProgress = withTheme(function PaperProgress({
  theme,
  active = false,
  indeterminate = false,
  progress = 0,
  progressColor,
  backgroundColor = 'transparent',
  isE2E = false,
  testID,
}: PaperProgressProps & ThemeProp) {
  const track = [styles.track, { backgroundColor }];
  if (!active || isE2E) return <View style={track} testID={testID} />;
  if (indeterminate) {
    return (
      <IndeterminateProgress color={progressColor ?? theme.colors.primary} style={track} testID={testID} />
    );
  }
  const done = Math.min(1, Math.max(0, progress));
  return (
    <View
      role="progressbar"
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(100 * done)}
      style={track}
      testID={testID}
    >
      <View
        style={[
          styles.bar,
          { width: `${100 * done}%`, backgroundColor: progressColor ?? theme.colors.primary },
        ]}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  track: { width: '100%', height: 2, overflow: 'hidden' },
  bar: { height: '100%' },
});
