import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useGorlinTheme } from '@/design';

interface Props {
  isLast?: boolean;
  withPadding?: boolean;
  children: ReactNode;
}

/** One part of what the full inspector tells, apart from the next one. */
export const FullInspectorContentSection = ({ isLast = false, withPadding = false, children }: Props) => {
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  return (
    <View style={[{ backgroundColor: surface }, !isLast && styles.gap, withPadding && styles.padding]}>
      {children}
    </View>
  );
};

const styles = StyleSheet.create({ gap: { marginBottom: 8 }, padding: { padding: 16 } });
