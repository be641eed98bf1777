/*
 * Shows the satellite row with the two settings that belong to it, transparency and coverage. All
 * three read the store and dispatch straight to it, so the block needs no props. One derived flag,
 * isSelected, sets the tick, chooses between switching on and off, and frees or dims the two
 * settings below.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import {
  getMapStyleTypes,
  getSatelliteCoverageOption,
  getSatelliteStyleTransparency,
} from '@/chart/camera/mapSelectors';
import { MapStyleType, SatelliteCoverageOption } from '@/chart/camera/mapState';
import {
  activateMapLayer,
  disableMapLayer,
  updateSatelliteLayerStatus,
  updateSatelliteTransparency,
} from '@/chart/chartSettings/switchLayers';
import { getEncOnly } from '@/core/session/accountSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { PaperSettingItems } from '@/ui/paper';
import { OrvaneSettingsMapSlider } from '@/ui/settings/OrvaneSettingsMapSlider';
import { MapStyleSelectButton } from './MapStyleSelectButton';

/**
 * Both the texts and the values of the coverage choice are made from this one array, so the two
 * lists keep the same order and length. Each value serves as its own text key.
 */
const COVERAGES = [SatelliteCoverageOption.Full, SatelliteCoverageOption.Land];

/** The pictures from space: whether, how strong and where they lie over the chart. */
export const SatelliteLayerBlock = () => {
  const dispatch = useAppDispatch();
  const isEncOnly = useSelector(getEncOnly) ?? false;
  // With official charts alone the layer counts as off even if the list holds it. The list itself
  // is left as it is, so the tick returns when that mode ends.
  const isSelected = useSelector(getMapStyleTypes).includes(MapStyleType.Satellite) && !isEncOnly;
  // A share from 0 to 1, where 0 hides nothing of the pictures. A value of 0.3 is shown as 30%;
  // the rounding removes the stray decimals that steps of 0.1 can leave.
  const transparency = useSelector(getSatelliteStyleTransparency);

  // The coverage selector is a hook called within the markup. It works because the markup is built
  // on every render; put under a condition, it would break the order of hooks.
  return (
    <View>
      <MapStyleSelectButton
        mapStyleType={MapStyleType.Satellite}
        isSelected={isSelected}
        isNew
        disabled={isEncOnly}
        action={(layer) => dispatch(isSelected ? disableMapLayer(layer) : activateMapLayer(layer))}
      />
      <OrvaneSettingsMapSlider
        min={0}
        max={1}
        step={0.1}
        value={transparency}
        text={t('transparency_info', { value: `${Math.round(transparency * 100)}%` })}
        description={t('satellite_transparency_desc')}
        disabled={!isSelected}
        titleStyle={styles.title}
        wrapperStyles={styles.flat}
        onChange={(value) => dispatch(updateSatelliteTransparency(value))}
      />
      <PaperSettingItems
        accessibilityLabel={t('map_pqa_satellite')}
        items={COVERAGES.map((coverage) => t(coverage))}
        rawItems={COVERAGES}
        defaultOption={SatelliteCoverageOption.Full}
        value={useSelector(getSatelliteCoverageOption)}
        disabled={!isSelected}
        onChange={(coverage) => dispatch(updateSatelliteLayerStatus(coverage))}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  title: { fontSize: 14 },
  flat: { shadowOpacity: 0, elevation: 0 },
});
