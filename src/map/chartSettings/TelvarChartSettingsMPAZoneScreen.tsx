/*
 * Lists the zones of one kind of protected area and switches them one by one. The route only tells
 * which kind it is and its title; the zones and their state come from the store.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { useSelector } from 'react-redux';
import { mapMpaZonesForUI, toggleZone } from '@/chart/chartSettings/categories';
import { updateMpaSettings } from '@/chart/chartSettings/changeChartSettings';
import { getProtectedAreas } from '@/chart/chartSettings/chartSettingsState';
import type { ProtectedArea } from '@/chart/chartSettings/settingsRecord';
import { useAppDispatch } from '@/core/store/hooks';
import { SettingsCard } from '../styleSelector/SettingsCard';
import { ChartSettingsSelectionItem, SettingsPage } from './settingsParts';

/** The zones of one kind of marine protected areas. */
const TelvarChartSettingsMPAZoneScreen = () => {
  const dispatch = useAppDispatch();
  // The area must be in the parameters, since its feature and name are read without a check.
  const { mpaArea } = useRoute<RouteProp<{ Zones: { mpaArea: ProtectedArea } }, 'Zones'>>().params;
  const { feature, name } = mpaArea;
  // If the store no longer has the feature, the fallback below gives an empty card.
  const areas = useSelector(getProtectedAreas);
  // As they are now: the area in the parameters is from before the first change.
  const zones = mapMpaZonesForUI(areas.find((area) => area.feature === feature)?.value ?? []);
  return (
    <SettingsPage title={name}>
      <SettingsCard>
        {zones.map((zone) => (
          <ChartSettingsSelectionItem
            key={zone.attr_value}
            title={zone.name}
            isChecked={zone.enabled}
            onCheck={() => {
              // The whole list of areas goes in, not just this one, because the result is
              // dispatched as the complete feature list. The feature and the zone's attr_value
              // together tell which zone is meant.
              const feature_list = toggleZone(areas, feature, zone.attr_value, !zone.enabled);
              dispatch(updateMpaSettings({ enable_mpa: { feature_list } }));
            }}
          />
        ))}
      </SettingsCard>
    </SettingsPage>
  );
};
export default TelvarChartSettingsMPAZoneScreen;
