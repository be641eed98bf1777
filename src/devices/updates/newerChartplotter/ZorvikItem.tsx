/*
 * Draws the card of one chartplotter in its update: a heading, the model with serial number and
 * installed version, then a line on its progress with an optional icon. It keeps no state; the
 * caller decides what stands at the right and whether a debug box follows below. Its colours come
 * from the theme through createStyles.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { t } from '@/i18n/texts';
import {
  type ComposedTheme,
  PaperActivityIndicator,
  PaperButton,
  PaperIcon,
  PaperText,
  type ThemedStyles,
  withThemedStyles,
} from '@/ui/paper';
import type { UpdateVersionInfo } from './airState';

interface Props {
  serialNumber: string;
  /**
   * Just these two are read, so a whole UpdateVersionInfo fits here as well.
   */
  info: Pick<UpdateVersionInfo, 'model' | 'version'>;
  /** How far its update is. */
  highlight: string;
  icon?: 'alert-circle-outline' | 'check';
  /** At its right: something to press, or something that goes on. */
  right?: { text: string; onPress: () => void } | 'busy';
  /**
   * An empty text hides the box, as a missing one does.
   */
  debugInfo?: string;
}

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    card: { alignSelf: 'stretch', gap: 16 },
    heading: { fontSize: 14, color: colors.textSecondary },
    row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
    unit: { flex: 1, gap: 4 },
    model: { fontSize: 18, fontWeight: '500' },
    details: { color: colors.textSecondary, lineHeight: 20 },
    highlight: { flex: 1, fontSize: 16 },
    debugInfo: { maxHeight: 200, padding: 8, borderWidth: 1, borderColor: colors.border },
  });

/** The unit that is to get an update, and how far that is. */
export const ZorvikItem = withThemedStyles(createStyles)(function ZorvikItem({
  theme: _theme,
  styles,
  serialNumber,
  info: { model, version },
  highlight,
  icon,
  right,
  debugInfo,
}: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
  // 'busy' gives the spinner, an object gives a button that gets its text and onPress by the
  // spread, and without either the right side stays bare. Debug text is trimmed because its
  // entries begin with a line break, which would show as an empty first line.
  return (
    <View style={styles.card}>
      <PaperText style={styles.heading}>{t('scanned_device')}</PaperText>
      <View style={styles.row}>
        <View style={styles.unit}>
          <PaperText style={styles.model}>{model}</PaperText>
          <PaperText style={styles.details}>
            {t('model_sn_version', { model, serialNumber, version })}
          </PaperText>
        </View>
        {right === 'busy' ? <PaperActivityIndicator size="large" /> : null}
        {typeof right === 'object' ? <PaperButton inverse {...right} /> : null}
      </View>
      <View style={styles.row}>
        {icon ? <PaperIcon name={icon} /> : null}
        <PaperText style={styles.highlight}>{highlight}</PaperText>
      </View>
      {debugInfo ? (
        <ScrollView nestedScrollEnabled style={styles.debugInfo}>
          <PaperText>{debugInfo.trim()}</PaperText>
        </ScrollView>
      ) : null}
    </View>
  );
});
