import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { isCaldrinApp, isDovrakApp, NATIVE_APP_IDENTIFIER } from '@/core/config/edition';
import { useAppDispatch } from '@/core/store/hooks';
import { openUrl } from '@/core/systemLinks/systemLinks';
import { useGorlinTheme } from '@/design';
import { type TextKey, t } from '@/i18n/texts';
import { PaperCategoryTitle, PaperTouchableListItem } from '@/ui/paper';
import { useHeader } from '@/ui/screens/useHeader';
import { BRANDED_CONTENT_URLS, TROUBLE_SHOOTING_URLS, USER_GUIDES_URLS } from './contentLinks';
import { contentDashboardFAQViewed } from './helpEvents';

const ContentDashboardIds = {
  FAQS: 'CoordinatesSearchTopControls/FAQS',
  DOCUMENTATION: 'CoordinatesSearchTopControls/DOCUMENTATION',
  VIDEOS: 'CoordinatesSearchTopControls/VIDEOS',
} as const;

type Entry = [title: TextKey, address: string];

/** What the brand has on the web about its devices. */
const deviceEntries = (): Entry[] => {
  const guides = TROUBLE_SHOOTING_URLS[NATIVE_APP_IDENTIFIER];
  const { academy, blog, worldOfCaldrin } = BRANDED_CONTENT_URLS;
  return [
    ...(guides ? [['content_dashboard_trouble_shooting', guides] satisfies Entry] : []),
    ...(isDovrakApp()
      ? ([
          ['content_dashboard_academy', academy],
          ['content_dashboard_blog', blog],
        ] satisfies Entry[])
      : []),
    ...(isCaldrinApp() ? [['content_dashboard_academy', worldOfCaldrin] satisfies Entry] : []),
  ];
};

const Row = (row: { title: string; testID?: string; onPress: () => void }) => (
  <PaperTouchableListItem {...row} icon="chevron-right" containerStyle={styles.row} />
);

/** Where to read how something is done. */
const ContentDashboardScreen = () => {
  useHeader(t('how_to'));
  const dispatch = useAppDispatch();
  const { bottom } = useSafeAreaInsets();
  const { Background } = useGorlinTheme().theme.gorlinChips;
  const entries = deviceEntries();
  return (
    <ScrollView
      style={{ backgroundColor: Background.surface }}
      contentContainerStyle={[styles.list, { paddingBottom: bottom + 16 }]}
    >
      {entries.length > 0 ? (
        <View>
          <PaperCategoryTitle title={t('content_dashboard_app_devices')} containerStyle={styles.title} />
          {entries.map(([title, address]) => (
            <Row key={address + title} title={t(title)} onPress={() => openUrl(address)} />
          ))}
        </View>
      ) : null}
      <PaperCategoryTitle title={t('content_dashboard_app')} containerStyle={styles.title} />
      <Row
        title={t('content_dashboard_faqs')}
        testID={ContentDashboardIds.FAQS}
        onPress={() => {
          dispatch(contentDashboardFAQViewed());
          openUrl(USER_GUIDES_URLS[NATIVE_APP_IDENTIFIER]);
        }}
      />
    </ScrollView>
  );
};
export default ContentDashboardScreen;

const styles = StyleSheet.create({
  list: { width: '100%', maxWidth: 640, alignSelf: 'center', paddingHorizontal: 8 },
  title: { paddingVertical: 10, paddingHorizontal: 8 },
  row: { marginBottom: 10, borderRadius: 5, boxShadow: '0 0 4px rgba(0, 0, 0, 0.3)' },
});
