/*
 * Switches marine protected areas all together or by kind, and leads to the zones of each kind.
 * The rows are drawn from a mapped form of the stored list, but each change is worked out from the
 * stored list itself and dispatched as a new feature list.
 */
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { mapMpaAreasForUI, toggleArea, toggleGlobally } from '@/chart/chartSettings/categories';
import { updateMpaSettings } from '@/chart/chartSettings/changeChartSettings';
import { getProtectedAreas } from '@/chart/chartSettings/chartSettingsState';
import type { ProtectedArea } from '@/chart/chartSettings/settingsRecord';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { PaperText } from '@/ui/paper';
import { SettingsCard } from '../styleSelector/SettingsCard';
import { ChartSettingsSelectionItem, SettingsPage } from './settingsParts';

/** Marine protected areas by what they protect. */
const TelvarChartSettingsMPAAreaScreen = () => {
  const dispatch = useAppDispatch();
  const stored = useSelector(getProtectedAreas);
  const areas = mapMpaAreasForUI(stored);
  // One kind that is on is enough to tick the upper box, so with Birds on and Fish off the first
  // tick turns everything off and the next turns everything on. An empty list counts as off.
  const isAnyOn = areas.some(({ enabled }) => enabled);
  const change = (feature_list: ProtectedArea[]) =>
    dispatch(updateMpaSettings({ enable_mpa: { feature_list } }));

  // The box of a kind switches it, while the rest of its row opens the zones. That screen gets the
  // stored area, not the mapped row, and the area it gets is a snapshot that later changes don't
  // reach.
  return (
    <SettingsPage title={t('map_pqa_marine_protected_areas')}>
      <SettingsCard>
        <ChartSettingsSelectionItem
          title={t('map_pqa_marine_protected_areas')}
          isChecked={isAnyOn}
          onCheck={() => change(toggleGlobally(stored, !isAnyOn))}
        />
      </SettingsCard>
      <PaperText style={styles.description}>{t('mpa_description')}</PaperText>
      {areas.length > 0 ? (
        <SettingsCard>
          {areas.map(({ feature, name, enabled }) => (
            <ChartSettingsSelectionItem
              key={feature}
              title={name}
              isChecked={enabled}
              showRightIcon
              onCheck={() => change(toggleArea(stored, feature, !enabled))}
              onPress={() =>
                navigationUtils.navigate('TelvarChartSettingsMPAZoneScreen', {
                  mpaArea: stored.find((area) => area.feature === feature),
                })
              }
            />
          ))}
        </SettingsCard>
      ) : null}
    </SettingsPage>
  );
};
export default TelvarChartSettingsMPAAreaScreen;

const styles = StyleSheet.create({ description: { padding: 16 } });
