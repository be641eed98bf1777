import { StyleSheet, View } from 'react-native';
import { GorlinText, TextVariant, useGorlinTheme } from '@/design';
import type { Figure } from './summary';

/** Blocks of figures side by side, each figure over its label. */
export const SummaryRow = ({ blocks }: { blocks: Figure[][] }) => {
  const { subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  return (
    <View style={styles.row}>
      {blocks.map((figures) => (
        <View key={figures[0]?.label} style={styles.block}>
          {figures.map(({ value, label }) => (
            <View key={label} style={styles.figure}>
              <GorlinText variant={TextVariant.Display5}>{value}</GorlinText>
              <GorlinText variant={TextVariant.Label1Bold} color={subOn}>
                {label}
              </GorlinText>
            </View>
          ))}
        </View>
      ))}
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', paddingHorizontal: 16, paddingVertical: 8 },
  block: { flex: 1, flexDirection: 'row', justifyContent: 'center', gap: 8 },
  figure: { alignItems: 'center' },
});
