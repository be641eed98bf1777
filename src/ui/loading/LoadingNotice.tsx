import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { GorlinText } from '@/design';
import { t } from '@/i18n/texts';

/** Says that charts are on their way, which may take a while. */
export const LoadingNotice = ({ textColor, ringColor }: { textColor: string; ringColor: string }) => (
  <View style={styles.notice}>
    <GorlinText style={[styles.text, { color: textColor }]}>{t('map_loading_charts')}</GorlinText>
    <ActivityIndicator size={100} color={ringColor} style={styles.ring} />
  </View>
);

const styles = StyleSheet.create({
  notice: { alignItems: 'center' },
  text: { fontSize: 16, textAlign: 'center' },
  ring: { marginTop: 10, marginBottom: 70 },
});
