/*
 * Without a size the story fills the room there is. With one it stands centred in a bordered box
 * of that size.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useGorlinTheme } from '@/design';
import type { Viewport } from './viewports';

/** Draws a story as large as it would be on a device. */
export const ViewportFrame = ({ size, children }: Pick<Viewport, 'size'> & { children: ReactNode }) => {
  const { strokeOn } = useGorlinTheme().theme.gorlinChips.Background;
  if (!size) return <View style={styles.all}>{children}</View>;
  // A scroll view moves along one axis, so two are nested to reach all of a device larger than the
  // page.
  return (
    <ScrollView contentContainerStyle={styles.around}>
      <ScrollView horizontal contentContainerStyle={styles.around}>
        <View style={[styles.device, size, { borderColor: strokeOn }]}>{children}</View>
      </ScrollView>
    </ScrollView>
  );
};

/**
 * With content-box the border lies outside the size: a device 390 wide leaves the story all 390,
 * not 388.
 */
const styles = StyleSheet.create({
  all: { flex: 1 },
  around: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 8 },
  device: { borderWidth: 1, boxSizing: 'content-box', overflow: 'hidden' },
});
