import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinDivider, GorlinIcons, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { WarningBox } from '@/ui/notices/WarningBox';
import { ScreenFooter } from '@/ui/screens/ScreenFooter';
import { isPellarDevice } from '../../device/kinds';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { DEVICE_TYPE_LORVEX } from '../../device/vocabulary';
import { DeviceHelpRow } from '../../help/DeviceHelpRow';
import { BusyCover } from '../../parts/BusyCover';
import { MenuRow } from '../../parts/MenuRow';
import { openProcessorSettings } from '../processorSettings/settingsPage';
import type { DeviceAlert } from './deviceAlerts';
import { can } from './features';

const SettingsRow = ({
  device,
  isConnected,
  needsPin,
}: Pick<Props, 'device' | 'isConnected' | 'needsPin'>) => {
  const dispatch = useAppDispatch();
  return (
    <MenuRow
      icon={GorlinIcons.Settings}
      title="settings"
      tailLabel={needsPin ? t('pin_required') : undefined}
      disabled={!isConnected || needsPin}
      onPress={() => {
        if (device.device_type_id === DEVICE_TYPE_LORVEX) dispatch(openProcessorSettings());
        else navigationUtils.navigate('DeviceSettingsListScreen');
      }}
    />
  );
};

interface Props {
  device: RegisteredDevice;
  isConnected: boolean;
  /** Takes every touch away. */
  isBusy: boolean;
  alerts: readonly DeviceAlert[];
  /** How the device is. */
  card: ReactNode;
  /** What the user came for, below the card. */
  notice?: ReactNode;
  /** It asks for its PIN, or takes none for a while. */
  needsPin?: boolean;
  /** Absent where there is no way to the device. */
  onConnect?: (() => void) | undefined;
}

/** What the pages of all devices have in common. */
export const DevicePage = ({
  device,
  isConnected,
  isBusy,
  alerts,
  card,
  notice,
  needsPin,
  onConnect,
}: Props) => {
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  const { left, right, bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.screen, { backgroundColor: surface }]}>
      <ScrollView
        contentContainerStyle={[
          styles.column,
          { paddingLeft: left + 16, paddingRight: right + 16, paddingBottom: bottom + 96 },
        ]}
      >
        {card}
        {notice}
        {alerts.length > 0 ? <GorlinDivider /> : null}
        {alerts.map(({ key, ...alert }) => (
          <WarningBox key={key} {...alert} />
        ))}
        <View style={styles.menu}>
          <MenuRow
            icon={GorlinIcons.Info}
            title="device_info"
            onPress={() =>
              navigationUtils.navigate(
                isPellarDevice(device.device_type_id) ? 'TrollingMotorDeviceInfoScreen' : 'DeviceInfoScreen',
              )
            }
          />
          {can(device, 'settings') ? (
            <SettingsRow device={device} isConnected={isConnected} needsPin={needsPin} />
          ) : null}
          <DeviceHelpRow />
        </View>
      </ScrollView>
      {isConnected || !onConnect ? null : (
        <ScreenFooter primaryLabel={t('connect_device')} primaryAction={onConnect} />
      )}
      {isBusy ? <BusyCover /> : null}
    </View>
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1 },
  column: { width: '100%', maxWidth: 640, alignSelf: 'center', gap: 16, paddingTop: 16 },
  menu: { borderRadius: 12, overflow: 'hidden' },
});
