/*
 * Wraps the internal tools in a screen with a header and the background of the theme. The
 * signed-in user's email goes from the store to `InternalUsersOnlyGate`, which decides whether its
 * children are drawn. The tools must stay inside that gate, as they make no check of their own.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { InternalUsersOnlyGate } from '@/account/screens/InternalUsersOnlyGate';
import { getUserEmail } from '@/core/session/accountSelectors';
import { useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { useHeader } from '@/ui/screens/useHeader';
import { OrvaneSettingsBeta } from './OrvaneSettingsBeta';

/** The makers' own tools. A link opens the screen for anybody, but shows them to nobody else. */
const SettingsBetaScreen = () => {
  useHeader(t('beta_settings'));
  const { Background } = useGorlinTheme().theme.gorlinChips;
  return (
    <View style={[styles.screen, { backgroundColor: Background.surface }]}>
      <InternalUsersOnlyGate email={useSelector(getUserEmail)}>
        <OrvaneSettingsBeta />
      </InternalUsersOnlyGate>
    </View>
  );
};
export default SettingsBetaScreen;

const styles = StyleSheet.create({ screen: { flex: 1 } });
