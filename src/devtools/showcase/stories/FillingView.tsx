import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** Takes the whole frame of a story, for one that scrolls by itself. */
export const FillingView = ({ children }: { children: ReactNode }) => (
  <View style={styles.whole}>{children}</View>
);

const styles = StyleSheet.create({ whole: { ...StyleSheet.absoluteFill, padding: 10 } });
