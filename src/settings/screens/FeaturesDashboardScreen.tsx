import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useGorlinTheme } from '@/design';
import { getTotalSize } from '@/features/offlineCharts/offlineMapsState';
import { TrafficSwitches } from '@/features/traffic/TrafficSwitches';
import { t } from '@/i18n/texts';
import { PaperCategoryTitle, PaperTouchableListItem } from '@/ui/paper';
import { useHeader } from '@/ui/screens/useHeader';

const FeaturesDashboardElements = {
  OFFLINE_MAPS_BUTTON: 'FeaturesDashboardElements/OFFLINE_MAPS_BUTTON',
  COMMUNITY_TRAFFIC: 'FeaturesDashboardElements/COMMUNITY_TRAFFIC',
  AIS_SECTION: 'FeaturesDashboardElements/AIS_SECTION',
} as const;
const ids = FeaturesDashboardElements;

/** Charts on board, the weather and the traffic around in one place. */
const FeaturesDashboardScreen = () => {
  useHeader(t('my_features_dashboard'));
  const { bottom } = useSafeAreaInsets();
  const { Background } = useGorlinTheme().theme.gorlinChips;
  const size = useSelector(getTotalSize).toFixed(1);
  return (
    <ScrollView
      style={{ backgroundColor: Background.surface }}
      contentContainerStyle={[styles.list, { paddingBottom: bottom + 16 }]}
    >
      <PaperTouchableListItem
        title={t('features_dashboard_offline_maps', { size })}
        icon="chevron-right"
        testID={ids.OFFLINE_MAPS_BUTTON}
        onPress={() => navigationUtils.navigate('OfflineMapsListScreen')}
      />
      <PaperTouchableListItem
        title={t('features_dashboard_marine_weather_forecast')}
        icon="chevron-right"
        onPress={() => navigationUtils.navigate('WeatherScreen')}
      />
      <PaperCategoryTitle title={t('traffic')} containerStyle={styles.title} />
      <View>
        <TrafficSwitches
          ids={{ traffic: ids.COMMUNITY_TRAFFIC, ais: ids.AIS_SECTION }}
          tips={{ traffic: 'features_dashboard_traffic_tip', ais: 'features_dashboard_ais_tip' }}
          lockedOpacity={0.7}
        />
      </View>
    </ScrollView>
  );
};
export default FeaturesDashboardScreen;

const styles = StyleSheet.create({
  list: { width: '100%', maxWidth: 640, alignSelf: 'center' },
  title: { paddingHorizontal: 15, paddingVertical: 10 },
});
