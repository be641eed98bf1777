import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { setLanguage, toggleSystemLanguage } from '@/account/language';
import { updateDepthUnitSettings } from '@/chart/chartSettings/changeChartSettings';
import { APP_VERSION } from '@/core/config';
import { GET_DARK_THEME_SELECTOR } from '@/core/developer/toggles';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getUserSettings } from '@/core/settings/selectors';
import { USER_SETTINGS, updateUserSettings } from '@/core/settings/userSettingsChange';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinHeader, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { toggleUserSetting } from '../toggleUserSetting';
import { OrvaneSettings } from './OrvaneSettings';

/** Gathers the settings and turns every change into an action of the account. */
const SettingsMapScreen = () => {
  const dispatch = useAppDispatch();
  const userSettings = useSelector(getUserSettings);
  const insets = useSafeAreaInsets();
  const { Background } = useGorlinTheme().theme.gorlinChips;

  return (
    <View style={[styles.screen, { backgroundColor: Background.surface }]}>
      <GorlinHeader title={t('settings')} backAction={navigationUtils.goBack} />
      <ScrollView contentContainerStyle={[styles.list, { paddingBottom: insets.bottom + 16 }]}>
        <OrvaneSettings
          userSettings={userSettings}
          hasDarkTheme={GET_DARK_THEME_SELECTOR()}
          version={APP_VERSION}
          onChange={(change) => dispatch(updateUserSettings(change))}
          onMeasureUnitsChange={(unit) => dispatch(updateDepthUnitSettings(unit))}
          onToggle={(flag) => dispatch(toggleUserSetting(flag))}
          onPowerSavingUnitChange={(powerSavingUnit) =>
            dispatch(updateUserSettings({ powerSavingUnit }, USER_SETTINGS.POWER_SAVING_OPTION_CHANGED))
          }
          onToggleUseSystemLanguage={() => dispatch(toggleSystemLanguage())}
          onLanguageUnitChange={(language) => dispatch(setLanguage(language, true))}
        />
      </ScrollView>
    </View>
  );
};
export default SettingsMapScreen;

const styles = StyleSheet.create({
  screen: { flex: 1 },
  // On a tablet, labels and their boxes would stand too far apart.
  list: { width: '100%', maxWidth: 640, alignSelf: 'center', padding: 16 },
});
