import type { PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';
import { PaperKeyboardAwareScrollView, useSafeAreaInsets } from '@/ui/paper';
import { withDismissSplashScreen } from '../showcase/withDismissSplashScreen';

interface Props {
  /** For a screen that has no header, whose room it then keeps free. */
  isWithoutHeader?: boolean;
}

/** The column in which a bench has its controls and records. */
export const BenchScreen = withDismissSplashScreen(function BenchScreen({
  isWithoutHeader = false,
  children,
}: PropsWithChildren<Props>) {
  const { top, bottom } = useSafeAreaInsets();
  return (
    <PaperKeyboardAwareScrollView
      enableOnAndroid
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={[
        styles.column,
        { paddingTop: PADDING + (isWithoutHeader ? top : 0), paddingBottom: PADDING + bottom },
      ]}
    >
      {children}
    </PaperKeyboardAwareScrollView>
  );
});

const PADDING = 16;

const styles = StyleSheet.create({
  column: { width: '100%', maxWidth: 700, alignSelf: 'center', gap: 8, paddingHorizontal: PADDING },
});
