import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { devLog } from '@/core/liveLog/developmentLog';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { ButtonMode, ButtonTextShape, GorlinButton, GorlinIcons, type GorlinIconsType } from '@/design';
import {
  DEVICE_TYPE_APPLE_WATCH,
  DEVICE_TYPE_LORVEX,
  DEVICE_TYPE_MFD,
  DEVICE_TYPE_PELLAR,
  DEVICE_TYPE_QUESSA,
} from '@/devices/device/vocabulary';
import { t } from '@/i18n/texts';
import { HomeSheet } from '../activityTestIds';
import { MenuItem, MenuSection } from './MenuSection';

/** A device of the user's, or the paired watch, in the order in which it is shown. */
export interface DeviceEntry {
  id: string;
  localId?: string;
  type: string;
  name?: string;
  model?: string;
  addressId?: string;
  connectionIcon?: 'wifi' | 'wifi-off' | 'bluetooth' | 'bluetooth-off';
}

/** What the card needs of the devices' own part of the application. */
export interface DeviceServices {
  /** Nothing until the phone knows its own identifier. */
  devices?: readonly DeviceEntry[];
  /** Bluetooth addresses of the devices that are connected. */
  connectedAddresses: readonly string[];
  identifyPhone(): void;
  findWatch(): void;
  fetchDevices(): void;
  /** Makes it the one that the device page shows. */
  select(id: string): void;
  manageOrPair(localId?: string): void;
}

const ICONS = {
  wifi: GorlinIcons.WifiHigh,
  'wifi-off': GorlinIcons.WifiOff,
  bluetooth: GorlinIcons.BluetoothConnected,
  'bluetooth-off': GorlinIcons.BluetoothOff,
} as const;

/** The newer trolling motors tell by themselves whether they are connected. */
const connectionIcon = (
  { type, addressId, connectionIcon: seen = 'wifi-off' }: DeviceEntry,
  connected: readonly string[],
): GorlinIconsType =>
  type === DEVICE_TYPE_QUESSA && addressId
    ? ICONS[connected.includes(addressId) ? 'bluetooth' : 'bluetooth-off']
    : ICONS[seen];

const open = ({ type, id, localId }: DeviceEntry, { select, manageOrPair }: DeviceServices) => {
  switch (type) {
    case DEVICE_TYPE_MFD:
    case DEVICE_TYPE_LORVEX:
    case DEVICE_TYPE_QUESSA:
      select(localId || id);
      navigationUtils.navigate('DevicePageScreen');
      break;
    case DEVICE_TYPE_PELLAR:
      manageOrPair(localId);
      break;
    case DEVICE_TYPE_APPLE_WATCH:
      navigationUtils.navigate('AppleWatchDeviceInfoScreen');
      break;
    default:
      devLog('Unknown device, cannot determine primary button for my devices card');
  }
};

const addDevice = () => navigationUtils.navigate('AddDeviceListScreen');
const manageDevices = () => navigationUtils.navigate('MyDevicesScreen');

/** What is on board, in a row that scrolls sideways. */
export const MyDevices = (services: DeviceServices) => {
  const { devices = [], connectedAddresses, identifyPhone, findWatch, fetchDevices } = services;
  const isOnline = useSelector(getIsInternetReachable);
  useEffect(() => {
    identifyPhone();
    findWatch();
    if (isOnline) {
      fetchDevices();
    }
  }, [isOnline, identifyPhone, findWatch, fetchDevices]);

  const isEmpty = devices.length === 0;
  // A gap follows every tile but a lone one.
  const index = isEmpty ? 2 : 1;
  return (
    <MenuSection title={t('my_devices')}>
      <ScrollView
        horizontal
        nestedScrollEnabled
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.row}
      >
        {devices.map((device) => (
          <MenuItem
            key={device.id}
            index={index}
            width={180}
            label1={device.name}
            label2={device.model}
            topRightIconName={connectionIcon(device, connectedAddresses)}
            onPress={() => open(device, services)}
          />
        ))}
        <MenuItem index={index} width={150} filled mainIconName={GorlinIcons.Add} onPress={addDevice} />
      </ScrollView>
      <View style={styles.button}>
        <GorlinButton
          mode={ButtonMode.Text}
          shape={ButtonTextShape.Lozenge}
          text={t(isEmpty ? 'my_devices_empty_title' : 'manage_devices')}
          testID={isEmpty ? HomeSheet.MY_DEVICES_BUTTON : HomeSheet.ADD_NEW_DEVICE}
          onPress={isEmpty ? addDevice : manageDevices}
        />
      </View>
    </MenuSection>
  );
};

const styles = StyleSheet.create({
  row: { flexGrow: 1, justifyContent: 'center' },
  button: { alignItems: 'center', marginTop: 8 },
});
