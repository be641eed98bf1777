import { StyleSheet } from 'react-native';
import { t } from '@/i18n/texts';
import { PaperText } from '@/ui/paper';

/** Takes the place of settings that the chart engine hasn't told. */
export const NothingToSet = () => <PaperText style={styles.text}>{t('unknown_error')}</PaperText>;

const styles = StyleSheet.create({ text: { padding: 16, textAlign: 'center' } });
