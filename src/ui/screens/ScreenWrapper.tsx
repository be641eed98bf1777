import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useGorlinTheme } from '@/design';
import { useKeyboardHeight } from '../paper/keyboard/useKeyboardHeight';

interface Props {
  /** Laid over its own. */
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** The ground of a screen with text fields: what stands on it stays above the keyboard. */
export const ScreenWrapper = ({ style, children }: Props) => {
  const { UI1Default } = useGorlinTheme().theme.gorlinChips;
  const paddingBottom = useKeyboardHeight();
  return (
    <View style={[styles.full, { paddingBottom, backgroundColor: UI1Default.surface }, style]}>
      {/* What is fixed to the foot of the screen would ignore the padding. */}
      <View style={styles.full}>{children}</View>
    </View>
  );
};

const styles = StyleSheet.create({ full: { flex: 1 } });
