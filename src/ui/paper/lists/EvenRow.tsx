import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

interface EvenRowProps {
  /** Between two cells, in points. */
  spacing?: number;
  children?: ReactNode;
}

/** A row in which every child has the same width. */
export const EvenRow = ({ spacing = 20, children }: EvenRowProps) => (
  <View style={styles.row}>
    {Children.map(Children.toArray(children), (child, at) => (
      <View style={[styles.cell, at > 0 && { marginLeft: spacing }]}>{child}</View>
    ))}
  </View>
);

const styles = StyleSheet.create({ row: { flexDirection: 'row' }, cell: { flex: 1 } });
