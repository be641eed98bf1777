import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { getAutoRouteSettings, getUserSettings } from '@/core/settings/selectors';
import type { AutoRouteParams } from '@/core/settings/userSettings';
import { useSettingsEditor } from '@/core/settings/useSettingsEditor';
import { useGorlinTheme } from '@/design';
import { i18n, t } from '@/i18n/texts';
import {
  getActiveVerticalValue,
  getConvertedSpeed,
  knotsToMS,
  roundValue,
  transformActiveVerticalUnit,
} from '@/measures/units';
import { useHeader } from '@/ui/screens/useHeader';
import { OrvaneSettingsMapSlider } from '@/ui/settings/OrvaneSettingsMapSlider';
import { SettingsPanel } from '@/ui/settings/SettingsPanel';
import { OrvaneSettingsMapDepth as ids } from '../routeTestIds';
import { updateAutoRouteSettings } from './autoRouteOperations';

const editing = {
  read: getAutoRouteSettings,
  save: (autoRouteParams: Partial<AutoRouteParams>) => updateAutoRouteSettings({ autoRouteParams }),
  rest: 1000,
};

/** How fast the boat goes, and how much water it wants under itself. The sliders count in knots and metres. */
const AutoRouteSettingsScreen = () => {
  useHeader(t('routing'));
  const { Background } = useGorlinTheme().theme.gorlinChips;
  const { bottom } = useSafeAreaInsets();
  const { speedUnit, verticalUnits } = useSelector(getUserSettings);
  const { values, change } = useSettingsEditor(editing);
  const { averageCruiseSpeed: speed, depthThreshold: depth } = values;
  return (
    <ScrollView
      style={{ backgroundColor: Background.surface }}
      contentContainerStyle={[styles.list, { paddingBottom: bottom + 16 }]}
    >
      <SettingsPanel>
        <OrvaneSettingsMapSlider
          wrapperStyles={styles.flat}
          min={0}
          max={35}
          step={0.1}
          value={speed}
          text={t('average_cruising_speed', {
            value: roundValue(getConvertedSpeed(knotsToMS(speed), speedUnit)),
            unit: t(speedUnit).toLowerCase(),
          })}
          description={t('average_cruising_speed_description')}
          testID={ids.CRUISING_SPEED}
          onChange={(value) => change({ averageCruiseSpeed: roundValue(value) })}
        />
      </SettingsPanel>
      <SettingsPanel title={t('depths')}>
        <OrvaneSettingsMapSlider
          wrapperStyles={styles.flat}
          min={0}
          max={10}
          step={0.1}
          value={depth}
          text={t('depths_info_short', {
            value: getActiveVerticalValue(verticalUnits, depth),
            unit: transformActiveVerticalUnit(verticalUnits, i18n),
          })}
          description={t('depths_description_second')}
          testID={ids.MAP_DEPTH_SLIDER}
          onChange={(value) => change({ depthThreshold: roundValue(value) })}
        />
      </SettingsPanel>
    </ScrollView>
  );
};
export default AutoRouteSettingsScreen;

// As wide as the settings from which it is opened.
const styles = StyleSheet.create({
  list: { width: '100%', maxWidth: 640, alignSelf: 'center', padding: 16 },
  // The panel is the card.
  flat: { shadowOpacity: 0, elevation: 0 },
});
