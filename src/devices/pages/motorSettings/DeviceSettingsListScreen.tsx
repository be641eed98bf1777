/*
 * Shows the managed motor and its readable peripherals as rows and hands the tapped one to
 * DeviceSettingsScreen. The rows come from getReadablePeripherals, fed by the managed device in
 * the Redux store, so the list follows that device when it changes. The whole section, with its
 * title, index and settings, travels on as the route parameter `device`.
 */
import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { GorlinIcon, GorlinIcons, GorlinListItem, GorlinListItemMiddle, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { useHeader } from '@/ui/screens/useHeader';
import { getManagedDevice } from '../../registry/managedDeviceState';
import { getReadablePeripherals } from '../deviceInfo/deviceSections';

/** The managed motor and what is attached to it: whose settings shall it be? */
const DeviceSettingsListScreen = () => {
  const managedDevice = useSelector(getManagedDevice);
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  const { left, right, bottom } = useSafeAreaInsets();
  useHeader(t('settings'));
  const sections = getReadablePeripherals({
    managedDevice,
    peripherals: managedDevice?.properties.peripherals,
  });
  // Sections without a title get no row. One without an index is the motor itself and takes the
  // key 'motor', which stays unique only while at most one section lacks an index.
  return (
    <ScrollView
      style={{ backgroundColor: surface }}
      contentContainerStyle={[
        styles.column,
        { paddingLeft: left, paddingRight: right, paddingBottom: bottom + 24 },
      ]}
    >
      {sections
        .filter(({ title }) => title)
        .map((device) => (
          <GorlinListItem
            key={device.index ?? 'motor'}
            middleComponent={<GorlinListItemMiddle title={device.title} />}
            rightComponent={<GorlinIcon name={GorlinIcons.ChevronRight} />}
            withDivider
            onPress={() => navigationUtils.navigate('DeviceSettingsScreen', { device })}
          />
        ))}
    </ScrollView>
  );
};
export default DeviceSettingsListScreen;

const styles = StyleSheet.create({ column: { width: '100%', maxWidth: 640, alignSelf: 'center' } });
