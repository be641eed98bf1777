import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { getUserEmail } from '@/account/accountSelectors';
import { forceLogout } from '@/account/signOut';
import { navigationUtils } from '@/app/navigation/navigationUtils';
import { useAppDispatch } from '@/app/store/hooks';
import { t } from '@/app/texts';
import { ButtonMode, GorlinText, GorlinTextButton, TextVariant, useGorlinTheme } from '@/design';

/** The first screen of whoever is signed in. The chart takes this place. */
const MapWrapperScreen = () => {
  const { Background } = useGorlinTheme().theme.gorlinChips;
  const dispatch = useAppDispatch();
  const insets = useSafeAreaInsets();
  const email = useSelector(getUserEmail);

  return (
    <View style={[styles.screen, { backgroundColor: Background.surface, paddingTop: insets.top + 24 }]}>
      <GorlinText variant={TextVariant.Display4}>{t('welcome_to_orvane')}</GorlinText>
      <GorlinText variant={TextVariant.BodyRegular}>{email}</GorlinText>
      <GorlinTextButton text={t('settings')} onPress={() => navigationUtils.navigate('SettingsScreen')} />
      <GorlinTextButton
        text={t('log_out')}
        mode={ButtonMode.Outline}
        onPress={() => dispatch(forceLogout())}
      />
    </View>
  );
};
export default MapWrapperScreen;

const styles = StyleSheet.create({
  screen: { flex: 1, gap: 16, paddingHorizontal: 24 },
});
