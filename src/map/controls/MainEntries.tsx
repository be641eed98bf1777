import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { ButtonMode, GorlinTextButton, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';

/** The way to everything that isn't on the chart, until the home sheet and its bar take this place. */
export const MainEntries = () => {
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.bar, { backgroundColor: surface, paddingBottom: bottom + 8 }]}>
      <GorlinTextButton
        text={t('settings')}
        mode={ButtonMode.Text}
        onPress={() => navigationUtils.navigate('SettingsScreen')}
      />
      <GorlinTextButton
        text={t('account')}
        mode={ButtonMode.Text}
        onPress={() => navigationUtils.navigate('AccountScreen')}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', justifyContent: 'space-around', paddingTop: 8 },
});
