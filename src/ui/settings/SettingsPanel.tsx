import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { PaperCategoryTitle, PaperView } from '../paper';
import { useComposedTheme } from '../paper/theme/composedTheme';

/** Settings that belong together. */
export const SettingsPanel = ({ title, children }: { title?: string; children: ReactNode }) => {
  const { border } = useComposedTheme().colors;
  return (
    <View style={styles.category}>
      {title ? <PaperCategoryTitle title={title} size="medium" containerStyle={styles.title} /> : null}
      <PaperView style={[styles.panel, { borderColor: border }]}>{children}</PaperView>
    </View>
  );
};

const styles = StyleSheet.create({
  category: { paddingVertical: 8 },
  title: { paddingHorizontal: 15, paddingVertical: 8 },
  panel: { borderWidth: 1, borderRadius: 8, overflow: 'hidden', paddingVertical: 4 },
});
