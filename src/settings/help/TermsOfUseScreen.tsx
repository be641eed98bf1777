import { StyleSheet, View } from 'react-native';
import { NATIVE_URLS } from '@/core/config';
import { GorlinDivider, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { useHeader } from '@/ui/screens/useHeader';
import { WebPages } from '@/ui/web/WebPages';
import { PageError, useHadConnection } from './PageError';

const TermsOfUseScreen = () => {
  useHeader(t('terms_of_use_title'));
  const { Background } = useGorlinTheme().theme.gorlinChips;
  return (
    <View style={[styles.screen, { backgroundColor: Background.surface }]}>
      <GorlinDivider />
      {useHadConnection() ? <WebPages address={NATIVE_URLS.TOVRIC_TOS} /> : <PageError />}
    </View>
  );
};
export default TermsOfUseScreen;

const styles = StyleSheet.create({ screen: { flex: 1 } });
