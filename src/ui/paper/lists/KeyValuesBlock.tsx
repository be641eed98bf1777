/*
 * Lists pairs of a translated label and a plain value, one per row of fixed height. The label
 * stretches and so pushes the value to the far end of the row.
 */
import { StyleSheet, View } from 'react-native';
import type { TextTranslator } from '@/design/text/textTranslator';
import { PaperText } from '../text/PaperText';
import type { ComposedTheme } from '../theme/composedTheme';
import { type ThemedStyles, withThemedStyles } from '../theme/withTheme';

/**
 * The `key` also serves as React's key for the row, so it has to be unique within `info`; two
 * entries with the same one would clash when the list changes.
 */
interface KeyValuesBlockProps {
  /** `key` is looked up for the label, `value` is shown as it is. */
  info: readonly { key: string; value: string }[];
  I18n: TextTranslator;
}

/**
 * The height is fixed at 36, so a value that wraps onto more lines doesn't make its row grow.
 */
const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    entry: { flexDirection: 'row', alignItems: 'center', height: 36 },
    label: { flex: 1, color: colors.textSecondary },
  });

export const KeyValuesBlock = withThemedStyles(createStyles)(function KeyValuesBlock({
  styles,
  info,
  I18n,
}: KeyValuesBlockProps & ThemedStyles<ReturnType<typeof createStyles>>) {
  return (
    <View>
      {info.map(({ key, value }) => (
        <View key={key} style={styles.entry}>
          <PaperText style={styles.label}>{I18n.t(key)}</PaperText>
          <PaperText>{value}</PaperText>
        </View>
      ))}
    </View>
  );
});
