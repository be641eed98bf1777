import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { RootState } from '@/core/store/types';
import { useGorlinTheme } from '@/design';
import { type TextKey, t } from '@/i18n/texts';
import { PaperIcon, PaperIconItem, PaperProgress, PaperText } from '@/ui/paper';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { useHeader } from '@/ui/screens/useHeader';
import { computeTestID } from '@/ui/testIds/computeTestID';
import { TrafficSwitches } from './TrafficSwitches';
import {
  getIsAISEnabled,
  getIsRadarConnecting,
  getIsRadarEnabled,
  getIsRadarLoading,
  getIsTrafficEnabled,
} from './trafficState';
import { OrvaneRadarEnabled as ids } from './trafficTestIds';
import { getRadarFilteredVessels } from './vessels';

const computeRadarTitle = (state: RootState): TextKey => {
  if (getIsRadarConnecting(state)) return 'radar_connecting_title';
  return getIsRadarEnabled(state) ? 'radar_connected' : 'radar_disconnected';
};

const computeRadarSubtitle = (state: RootState): TextKey => {
  const [hasTraffic, hasAIS] = [getIsTrafficEnabled(state), getIsAISEnabled(state)];
  if (getIsRadarConnecting(state)) return 'radar_connecting_text';
  if (hasTraffic && hasAIS) return 'radar_connected_text_ais_traffic_enabled';
  if (hasAIS) return 'radar_connected_text_ais_enabled';
  return hasTraffic ? 'radar_connected_text_traffic_enabled' : 'radar_connected_text_ais_traffic_disabled';
};

const Status = () => {
  const { textSecondary } = useComposedTheme().colors;
  const hasTraffic = useSelector(getIsTrafficEnabled);
  return (
    <View style={styles.status}>
      <PaperIcon name="radar" color={textSecondary} testID={computeTestID(ids.RADAR_ICON, hasTraffic)} />
      <View style={styles.texts}>
        <PaperText style={styles.title}>{t(useSelector(computeRadarTitle))}</PaperText>
        <PaperText style={{ color: textSecondary }}>{t(useSelector(computeRadarSubtitle))}</PaperText>
      </View>
    </View>
  );
};

const toVessels = () => navigationUtils.navigate('RadarListScreen');
const toBoat = () => navigationUtils.navigate('RadarEditBoatScreen');

/** Whom the user sees on the chart, and who sees the user. */
const RadarEnabledScreen = () => {
  useHeader(t('traffic'));
  const { bottom } = useSafeAreaInsets();
  const { Background } = useGorlinTheme().theme.gorlinChips;
  const isLoading = useSelector(getIsRadarLoading);
  const { length: count } = useSelector(getRadarFilteredVessels);
  return (
    <View style={[styles.screen, { backgroundColor: Background.surface }]}>
      <PaperProgress indeterminate active={isLoading} />
      <ScrollView contentContainerStyle={[styles.list, { paddingBottom: bottom + 16 }]}>
        <Status />
        <PaperIconItem
          primaryIcon="ferry"
          title={t('nearby_vessels', { count })}
          secondaryIcon="chevron-right"
          testID={ids.FERRY_BUTTON}
          onPrimaryPress={toVessels}
          onSecondaryPress={toVessels}
        />
        <PaperIconItem
          primaryIcon="pencil"
          title={t('edit_boat_info_title')}
          subtitle={t('edit_boat_info_text')}
          secondaryIcon="chevron-right"
          disabled={isLoading}
          testID={ids.EDIT_BOAT_BUTTON}
          onPrimaryPress={toBoat}
          onSecondaryPress={toBoat}
        />
        <TrafficSwitches
          ids={{ traffic: ids.COMMUNITY_ENABLE_BUTTON, ais: ids.AIS_ENABLE_BUTTON }}
          tips={{ traffic: 'premium_dashboard_traffic_tip', ais: 'premium_dashboard_ais_tip' }}
          lockedOpacity={0.3}
        />
      </ScrollView>
    </View>
  );
};
export default RadarEnabledScreen;

const styles = StyleSheet.create({
  screen: { flex: 1 },
  list: { width: '100%', maxWidth: 640, alignSelf: 'center' },
  status: { flexDirection: 'row', alignItems: 'center', gap: 24, paddingHorizontal: 32, paddingVertical: 16 },
  texts: { flex: 1 },
  title: { fontSize: 18 },
});
