import { StyleSheet, View } from 'react-native';
import { PaperText } from '@/ui/paper';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';

/** What to do, one after the other. */
export const ItemList = ({ items }: { items: readonly string[] }) => {
  const { colors } = useComposedTheme();
  return (
    <View role="list" style={styles.list}>
      {items.map((item, place) => (
        <View key={item} role="listitem" style={styles.row}>
          <View style={[styles.circle, { backgroundColor: colors.primary }]}>
            <PaperText style={{ color: colors.background }}>{place + 1}</PaperText>
          </View>
          <PaperText style={styles.text}>{item}</PaperText>
        </View>
      ))}
    </View>
  );
};

const styles = StyleSheet.create({
  list: { width: '100%', gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  circle: { width: 28, height: 28, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  text: { flex: 1, fontSize: 16 },
});
