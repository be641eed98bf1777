import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { GorlinCard, useGorlinTheme } from '@/design';
import { type TextKey, t } from '@/i18n/texts';
import { useHeader } from '@/ui/screens/useHeader';
import { FormTitle } from './SupportForm';

const CARDS: [title: TextKey, screen: string][] = [
  ['chartplotter_trolling_motor_and_other', 'DeviceIssuesScreen'],
  ['pairing_and_registering_device', 'SyncIssuesScreen'],
  ['data_synchronisation', 'SyncIssuesScreen'],
  ['other_app_issues', 'OtherIssuesScreen'],
];

/** Where the owner of a device begins to ask for help. */
const CustomerSupportMainScreen = () => {
  useHeader();
  const { bottom } = useSafeAreaInsets();
  const { Background } = useGorlinTheme().theme.gorlinChips;
  return (
    <ScrollView
      style={{ backgroundColor: Background.surface }}
      contentContainerStyle={[styles.list, { paddingBottom: bottom + 16 }]}
    >
      <FormTitle>{t('what_is_issue_about')}</FormTitle>
      {CARDS.map(([key, screen]) => {
        const title = t(key);
        return (
          <GorlinCard
            key={key}
            title={title}
            onPress={() => navigationUtils.navigate(screen, { screenTitle: title })}
          />
        );
      })}
    </ScrollView>
  );
};
export default CustomerSupportMainScreen;

const styles = StyleSheet.create({
  list: { gap: 12, width: '100%', maxWidth: 640, alignSelf: 'center', paddingHorizontal: 16 },
});
