/*
 * Lists pairs of key and value as rows, the label filling the left and the value standing at the
 * right. The theme decides only how faint the labels are; an empty list leaves just the block's
 * padding, 16 high.
 */
import { StyleSheet, View } from 'react-native';
import { GorlinText } from '../text/GorlinText';
import type { TextTranslator } from '../text/textTranslator';
import type { GorlinTheme } from '../theme/themes';
import { GorlinThemeType } from '../theme/themeType';
import { type WithGorlinStylesType, withThemedStyles } from '../theme/withThemedStyles';

interface Props {
  /** The keys are unique within the list. */
  info: readonly { key: string; value: string | number }[];
  /** Turns the keys into labels. */
  I18n?: TextTranslator;
}

/**
 * Labels are dimmed by opacity, not by a colour of their own, and less so at night. The row height
 * is fixed, so a text that wraps doesn't make its row grow.
 */
const createStyles = ({ type }: GorlinTheme) =>
  StyleSheet.create({
    block: { paddingVertical: 8, paddingHorizontal: 16 },
    row: { flexDirection: 'row', alignItems: 'center', height: 36 },
    label: { flex: 1, opacity: type === GorlinThemeType.Night ? 0.75 : 0.6 },
  });

/**
 * Each key identifies its row for React and is also the label, translated if `I18n` is given.
 * Values are shown as they come, so a 0 appears as "0".
 */
const KeyValuesBlock = ({
  styles,
  info,
  I18n,
}: Props & WithGorlinStylesType<ReturnType<typeof createStyles>>) => (
  <View style={styles.block}>
    {info.map(({ key, value }) => (
      <View key={key} style={styles.row}>
        <GorlinText style={styles.label}>{I18n ? I18n.t(key) : key}</GorlinText>
        <GorlinText>{value}</GorlinText>
      </View>
    ))}
  </View>
);
KeyValuesBlock.displayName = 'GorlinKeyValuesBlock';

/** Rows of a label and its value. */
export const GorlinKeyValuesBlock = withThemedStyles(createStyles)(KeyValuesBlock);
