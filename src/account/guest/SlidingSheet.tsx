import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { type ComposedTheme, PaperProgress, type ThemedStyles, withThemedStyles } from '@/ui/paper';

interface Props {
  /** How much of the screen it covers from below, in points. All of it unless given. */
  customHeight?: number;
  /** Leaves the upper part of the screen free, where no height is given. */
  atBottom?: boolean;
  inProgress?: boolean;
  children?: ReactNode;
}

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    sheet: { position: 'absolute', left: 0, right: 0, bottom: 0, backgroundColor: colors.background },
    // Half of it shows above the sheet.
    edge: {
      position: 'absolute',
      top: -8,
      left: 0,
      right: 0,
      height: 16,
      borderRadius: 8,
      backgroundColor: colors.background,
    },
    progress: { position: 'absolute', left: 0, right: 0 },
    body: { flex: 1, paddingHorizontal: 16 },
  });

/** Lies over the lower part of the screen. */
export const SlidingSheet = withThemedStyles(createStyles)(function SlidingSheet({
  styles,
  customHeight,
  atBottom = false,
  inProgress = false,
  children,
}: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
  const { top } = useSafeAreaInsets();
  const height = customHeight || (atBottom ? 215 : '100%');
  return (
    <View style={[styles.sheet, { height }]}>
      <View style={styles.edge} />
      <View style={[styles.progress, { top: height === '100%' ? top : 0 }]}>
        <PaperProgress indeterminate active={inProgress} />
      </View>
      <View style={styles.body}>{children}</View>
    </View>
  );
});
