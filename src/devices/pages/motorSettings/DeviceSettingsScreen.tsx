/*
 * Draws the settings of one device, which arrives as a route parameter, and lets them be changed
 * while the motor is connected. Values and the function that changes them come from
 * useBLESettings; each entry of device.settings becomes a DeviceSettingsSection, which picks its
 * own value out of the shared settings. A device without an index is the motor itself and also
 * gets the calibration row.
 */
import { useRoute } from '@react-navigation/native';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { GorlinIcon, GorlinIcons, GorlinListItem, GorlinListItemMiddle, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { WarningBox } from '@/ui/notices/WarningBox';
import { useHeader } from '@/ui/screens/useHeader';
import { LoadingComponent } from '../../parts/LoadingComponent';
import type { DeviceSection } from '../deviceInfo/deviceSections';
import { DeviceSettingsSection } from './DeviceSettingsSection';
import { useBLESettings } from './useBLESettings';

/** The settings of a newer trolling motor, or of the buttons of something attached to it. The motor keeps them. */
const DeviceSettingsScreen = () => {
  // The cast checks nothing at run time: whoever navigates here has to pass `device`, as the list
  // screen does.
  const { device } = useRoute().params as { device: DeviceSection };
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  const { left, right, bottom } = useSafeAreaInsets();
  const { settings, changeSettings, isManagedDeviceConnected, failures } = useBLESettings();
  useHeader(device.title);

  // Without arrivalMode the report counts as not yet there, and fallback values such as 0 would
  // look like real ones. The return has to stay below the hooks, because React needs the same
  // hooks in each render.
  if (settings?.arrivalMode === undefined) {
    return <LoadingComponent />;
  }
  // The React key of a section contains its entry in failures, so a change of that entry mounts
  // the section afresh. The dropdowns take their value only as defaultValue, and the new mount
  // makes them start from the reported value again.
  return (
    <ScrollView
      style={{ backgroundColor: surface }}
      contentContainerStyle={[
        styles.column,
        { paddingLeft: left, paddingRight: right, paddingBottom: bottom + 24 },
      ]}
    >
      {isManagedDeviceConnected ? null : (
        <WarningBox
          title={t('device_setting.warning_box_title_not_connected')}
          description={t('device_setting.warning_box_description')}
          iconOverride={GorlinIcons.BluetoothOff}
          containerStyle={styles.warning}
        />
      )}
      {device.settings.map((section) => (
        <View
          key={`${section.key} ${failures[section.key]}`}
          style={section.type !== 'separator' && styles.setting}
        >
          <DeviceSettingsSection
            section={section}
            deviceIndex={device.index}
            settingsMap={settings}
            disabled={!isManagedDeviceConnected}
            onChange={changeSettings}
          />
        </View>
      ))}
      {device.index === undefined ? (
        <GorlinListItem
          middleComponent={
            <GorlinListItemMiddle title={t('calibration')} boldTitle disabled={!isManagedDeviceConnected} />
          }
          rightComponent={<GorlinIcon name={GorlinIcons.ChevronRight} />}
          disabled={!isManagedDeviceConnected}
          onPress={() => navigationUtils.navigate('CalibrateQuessaStepsScreen')}
        />
      ) : null}
    </ScrollView>
  );
};
export default DeviceSettingsScreen;

const styles = StyleSheet.create({
  column: { width: '100%', maxWidth: 640, alignSelf: 'center', paddingTop: 16 },
  warning: { marginHorizontal: 16, marginBottom: 16 },
  setting: { marginBottom: 16 },
});
