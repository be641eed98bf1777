/*
 * Builds the list of chart settings from the store and turns each touch into a dispatched action,
 * so no choice is held in this component. Selectors give the depths, the chosen layers, the
 * palette and the flags that decide which cards exist; the rows receive them as props and hand
 * changes back through callbacks. One flag, isEncOnly, puts the warning on top and dims the depth
 * controls, the layer options and the protected areas row. The satellite block reads its state
 * from the store itself and takes nothing from here.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getMapStyleTypes } from '@/chart/camera/mapSelectors';
import { MapStyleType } from '@/chart/camera/mapState';
import { updateSafetyDepths, updateShallowArea } from '@/chart/chartSettings/changeChartSettings';
import { getIsTelvarChartSettingsAvailable } from '@/chart/chartSettings/chartSettingsState';
import { activateMapLayer, type ChartLayer, disableMapLayer } from '@/chart/chartSettings/switchLayers';
import {
  getIsDepthShadingColorsAvailable,
  getSelectedDepthShadingPalette,
  openDepthShadingSettings,
} from '@/chart/depthShading/depthShading';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getEncOnly } from '@/core/session/accountSelectors';
import { getUserSettings } from '@/core/settings/selectors';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { OrvaneSettings } from '@/settings/screens/settingsTestIds';
import { toggleUserSetting } from '@/settings/toggleUserSetting';
import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import { PaperToggleItem } from '@/ui/paper';
import { ChartSettingsWidget } from '../chartSettings/ChartSettingsWidget';
import { ChartSettingsSelectionItem } from '../chartSettings/settingsParts';
import { ShadingPaletteCard } from '../depthShading/presetList/ShadingPaletteCard';
import { DepthLimitSlider } from './DepthLimitSlider';
import { EncOnlyWarning } from './EncOnlyWarning';
import { MapDetails } from './MapDetails';
import { MapStyleTypeOption } from './MapStyleSelectButton';
import { SatelliteLayerBlock } from './SatelliteLayerBlock';
import { SettingsCard } from './SettingsCard';

/** What the user can choose about the chart. Every choice acts at once. */
export const OrvaneMapStyleSelector = () => {
  const dispatch = useAppDispatch();
  // Both depths come from the stored settings, so a change made elsewhere moves the sliders too.
  // They are plain numbers in meters; verticalUnits is handed to the palette card and does not
  // convert them here.
  const { mapDepthLimit, shallowAreaLimit, mapRotation, verticalUnits } = useSelector(getUserSettings);
  // As long as the selector has no answer the settings count as usable, and no warning is shown.
  const isEncOnly = useSelector(getEncOnly) ?? false;
  const palette = useSelector(getSelectedDepthShadingPalette);
  // Decides whether the palette card is there at all. It is separate from palette, which may still
  // be missing when the card is shown, hence the optional reads below.
  const hasDepthShading = useSelector(getIsDepthShadingColorsAvailable);
  const hasChartDetail = useSelector(getIsTelvarChartSettingsAvailable);
  // Spread into each MapStyleTypeOption, so that these rows share one list, one disabled flag and
  // one pair of actions. The selector inside the literal is a hook: it has to run on every render,
  // so this object can't be built under a condition.
  const layers = {
    selectedStyleTypes: useSelector(getMapStyleTypes),
    disabled: isEncOnly,
    onAddMapStyleTypeOption: (layer: ChartLayer) => dispatch(activateMapLayer(layer)),
    onRemoveMapStyleTypeOption: (layer: ChartLayer) => dispatch(disableMapLayer(layer)),
  };

  // A row or card that is left out is null, and SettingsCard drops nulls before it draws its
  // dividers. Without the palette card the depth slider is thus the first row, with no line above
  // it. The rotation switch takes no disabled flag and stays usable with official charts alone.
  return (
    <View style={styles.list}>
      {isEncOnly ? <EncOnlyWarning /> : null}
      <SettingsCard title={t('map_bathymetry')}>
        {hasDepthShading ? (
          <ShadingPaletteCard
            title={t('map_settings_shading')}
            desc={palette?.name}
            depthColorsData={palette?.depthColorsData}
            verticalUnits={verticalUnits}
            disabled={isEncOnly}
            testID={OrvaneSettings.DEPTH_SHADING_PALETTE}
            onPress={() => dispatch(openDepthShadingSettings())}
          />
        ) : null}
        <DepthLimitSlider
          depth={mapDepthLimit}
          label="depths_info_short"
          description={t('depths_description')}
          disabled={isEncOnly}
          onChange={(depth) => {
            // The stored setting is what the slider gets back as its depth, so without this step
            // it would not follow the finger.
            dispatch(updateUserSettings({ mapDepthLimit: depth }));
            // Passes the same depth on to the chart. Saving the setting and telling the chart are
            // two actions, and each needs the other to keep screen and chart alike.
            dispatch(updateSafetyDepths(depth));
          }}
        />
        <DepthLimitSlider
          depth={shallowAreaLimit}
          label="shallow_area_info_short"
          disabled={isEncOnly}
          onChange={(depth) => {
            // The same pair as above for the shallow area: first what the slider shows, then what
            // the chart draws.
            dispatch(updateUserSettings({ shallowAreaLimit: depth }));
            dispatch(updateShallowArea(depth));
          }}
        />
        <MapStyleTypeOption {...layers} mapStyleType={MapStyleType.HRB} />
        <MapStyleTypeOption
          {...layers}
          mapStyleType={MapStyleType.Palvane}
          onShowExtraInfo={() =>
            dispatch(showModal(ModalType.InfoMessage, undefined, { description: t('map_pqa_palvane_info') }))
          }
        />
      </SettingsCard>
      <SettingsCard title={t('map_settings_layers')}>
        <ChartSettingsSelectionItem
          title={t('map_pqa_marine_protected_areas')}
          showRightIcon
          disabled={isEncOnly}
          onPress={() => navigationUtils.navigate('TelvarChartSettingsMPAAreaScreen')}
        />
        <MapStyleTypeOption {...layers} mapStyleType={MapStyleType.ShadedRelief} />
        <SatelliteLayerBlock />
      </SettingsCard>
      {hasChartDetail ? <ChartSettingsWidget /> : null}
      <SettingsCard title={t('map_settings_map_layers')}>
        <MapDetails />
      </SettingsCard>
      <SettingsCard title={t('display_and_interaction')}>
        <PaperToggleItem
          title={t('map_rotation_settings')}
          checked={mapRotation}
          testID={OrvaneSettings.COMPASS_CHECKBOX}
          onPress={() => dispatch(toggleUserSetting('mapRotation'))}
        />
      </SettingsCard>
    </View>
  );
};

const styles = StyleSheet.create({ list: { paddingHorizontal: 12, paddingBottom: 24 } });
