import { createSelector } from '@reduxjs/toolkit';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getMapDetailCruisingGuideState } from '@/chart/camera/mapSelectors';
import {
  MAP_DETAIL_STATES,
  MAP_DETAIL_TYPES,
  type MapDetailState,
  type MapDetailType,
  setCruisingGuideVisible,
} from '@/chart/camera/mapState';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk, RootState } from '@/core/store/types';
import { guardToggleAISEnabled, toggleTrafficEnabled } from '@/features/traffic/trafficOperations';
import { getIsAISEnabled, getIsTrafficEnabled } from '@/features/traffic/trafficState';
import { t } from '@/i18n/texts';
import { OrvaneSettings } from '@/settings/screens/settingsTestIds';
import { PaperIconButton, PaperText } from '@/ui/paper';
import type { CommunityIconName } from '@/ui/paper/icons/PaperIcon';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { computeTestID } from '@/ui/testIds/computeTestID';

const asDetail = (isEnabled: boolean) => (isEnabled ? MAP_DETAIL_STATES.ENABLED : MAP_DETAIL_STATES.DISABLED);
export const getMapDetailTrafficEnabled = (state: RootState) => asDetail(getIsTrafficEnabled(state));
export const getMapDetailAISEnabled = (state: RootState) => asDetail(getIsAISEnabled(state));
export const getMapDetailState = createSelector(
  getMapDetailCruisingGuideState,
  getMapDetailTrafficEnabled,
  getMapDetailAISEnabled,
  (cruisingGuide, traffic, ais) => ({
    [MAP_DETAIL_TYPES.CRUISING_GUIDE]: cruisingGuide,
    [MAP_DETAIL_TYPES.TRAFFIC]: traffic,
    [MAP_DETAIL_TYPES.AIS]: ais,
  }),
);

export const toggleMapCruisigGuideEnabled = (): AppThunk => (dispatch, getState) => {
  const isEnabled = getMapDetailCruisingGuideState(getState()) === MAP_DETAIL_STATES.ENABLED;
  dispatch(setCruisingGuideVisible(isEnabled ? MAP_DETAIL_STATES.DISABLED : MAP_DETAIL_STATES.ENABLED));
};

const TOGGLES: Record<MapDetailType, () => AppThunk> = {
  [MAP_DETAIL_TYPES.CRUISING_GUIDE]: toggleMapCruisigGuideEnabled,
  [MAP_DETAIL_TYPES.TRAFFIC]: toggleTrafficEnabled,
  [MAP_DETAIL_TYPES.AIS]: guardToggleAISEnabled,
};
export const toggleMapDetailEnabled = (detail: MapDetailType) => TOGGLES[detail]();

const ICONS: Record<MapDetailType, CommunityIconName> = {
  cruising_guide: 'map-marker',
  community_traffic: 'radar',
  ais: 'ferry',
};

interface DetailProps {
  detail: MapDetailType;
  state: MapDetailState;
  onPress: () => void;
}

const Detail = ({ detail, state, onPress }: DetailProps) => {
  const { primary, background, textSecondary } = useComposedTheme().colors;
  const icon = ICONS[detail];
  const isOn = state !== MAP_DETAIL_STATES.DISABLED;
  const isDisabled = state === MAP_DETAIL_STATES.LOADING;
  return (
    <View style={styles.detail}>
      <PaperIconButton
        iconName={icon}
        color={isOn ? background : textSecondary}
        selected={isOn}
        disabled={isDisabled}
        accessibilityLabel={t(detail)}
        style={[
          styles.square,
          isOn ? { backgroundColor: primary, borderColor: primary } : { borderColor: textSecondary },
        ]}
        testID={computeTestID(computeTestID(OrvaneSettings.TRAFFIC_BUTTON, icon), isDisabled)}
        onPress={onPress}
      />
      <PaperText style={[styles.label, { color: isOn ? primary : textSecondary }]}>{t(detail)}</PaperText>
    </View>
  );
};

/** What other users and vessels add to the chart. */
export const MapDetails = () => {
  const dispatch = useAppDispatch();
  const states = useSelector(getMapDetailState);
  return (
    <View style={styles.frame}>
      <View style={styles.row}>
        {Object.values(MAP_DETAIL_TYPES).map((detail) => (
          <Detail
            key={detail}
            detail={detail}
            state={states[detail]}
            onPress={() => dispatch(toggleMapDetailEnabled(detail))}
          />
        ))}
      </View>
      <PaperText style={styles.info}>{t('map_settings_map_layers_info')}</PaperText>
    </View>
  );
};

const styles = StyleSheet.create({
  frame: { padding: 16 },
  row: { flexDirection: 'row', justifyContent: 'space-around' },
  detail: { flex: 1, alignItems: 'center' },
  square: { width: 48, height: 48, borderWidth: 1, borderRadius: 12 },
  label: { marginTop: 4, textAlign: 'center' },
  info: { marginTop: 16 },
});
