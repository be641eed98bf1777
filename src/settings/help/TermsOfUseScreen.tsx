import { StyleSheet, View } from 'react-native';
import { NATIVE_URLS } from '@/core/config';
import { GorlinDivider, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { useHeader } from '@/ui/screens/useHeader';
import { PageError, useHadConnection } from './PageError';

const TermsOfUseScreen = () => {
  useHeader(t('terms_of_use_title'));
  const { WebView } = platform();
  const { Background } = useGorlinTheme().theme.gorlinChips;
  return (
    <View style={[styles.screen, { backgroundColor: Background.surface }]}>
      <GorlinDivider />
      {useHadConnection() ? <WebView address={NATIVE_URLS.TOVRIC_TOS} /> : <PageError />}
    </View>
  );
};
export default TermsOfUseScreen;

const styles = StyleSheet.create({ screen: { flex: 1 } });
