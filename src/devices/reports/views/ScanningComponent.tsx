import { StyleSheet, View } from 'react-native';
import { GorlinCircularProgress } from '@/design';
import { useSpoken } from '@/design/notice/useSpoken';
import { GorlinCircularProgressSize } from '@/design/progress/progressSizes';
import {
  type ComposedTheme,
  PaperActivityIndicator,
  PaperText,
  type ThemedStyles,
  withThemedStyles,
} from '@/ui/paper';

interface Props {
  hint: string;
  secondaryHint?: string;
  /** Percent, where it is known. */
  progress?: number;
}

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    screen: {
      flex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      gap: 16,
      padding: 24,
      backgroundColor: colors.background,
    },
    ring: { alignItems: 'center', justifyContent: 'center' },
    share: { position: 'absolute', fontSize: 20 },
    hint: { fontSize: 20, textAlign: 'center' },
    secondary: { fontSize: 16, lineHeight: 24, textAlign: 'center', color: colors.textSecondary },
  });

/** Something takes a while, and there is nothing to do but wait. */
export const ScanningComponent = withThemedStyles(createStyles)(function ScanningComponent({
  theme: _theme,
  styles,
  hint,
  secondaryHint,
  progress,
}: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
  const spoken = useSpoken([hint]);
  return (
    <View style={styles.screen}>
      {progress ? (
        <View style={styles.ring}>
          <GorlinCircularProgress progress={progress} size={GorlinCircularProgressSize.Large} />
          <PaperText style={styles.share}>{Math.round(progress)}%</PaperText>
        </View>
      ) : (
        <PaperActivityIndicator size={120} />
      )}
      <PaperText {...spoken} style={styles.hint}>
        {hint}
      </PaperText>
      {secondaryHint ? <PaperText style={styles.secondary}>{secondaryHint}</PaperText> : null}
    </View>
  );
});
