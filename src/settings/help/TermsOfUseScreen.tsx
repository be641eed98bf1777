import { StyleSheet, View } from 'react-native';
import { NATIVE_URLS } from '@/core/config';
import { GorlinDivider } from '@/design';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { useHeader } from '@/ui/screens/useHeader';

const TermsOfUseScreen = () => {
  useHeader(t('terms_of_use_title'));
  const { WebView } = platform();
  return (
    <View style={styles.screen}>
      <GorlinDivider />
      <WebView address={NATIVE_URLS.TOVRIC_TOS} />
    </View>
  );
};
export default TermsOfUseScreen;

const styles = StyleSheet.create({ screen: { flex: 1 } });
