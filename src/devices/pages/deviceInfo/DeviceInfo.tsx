import { useMemo, useState } from 'react';
import { RefreshControl, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import { ButtonColor, GorlinSection, Input, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { delay } from '@/measures/time';
import { tell } from '@/ui/modals/tell';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { BusyCover } from '../../parts/BusyCover';
import { useDeviceHeader } from '../../parts/useDeviceHeader';
import { DeviceInfoRow } from './DeviceInfoRow';
import { DeviceMenu } from './DeviceMenu';
import type { DeviceSection } from './deviceSections';
import { RemovalMenu } from './RemovalMenu';
import { removeDevice } from './removeDevice';
import { useDeviceName } from './useDeviceName';

interface Props {
  device: RegisteredDevice;
  sections: readonly DeviceSection[];
  /** Only a motor that hears them can follow the orders in the menus. */
  hasMenus?: boolean;
  /** Asks the device for what is attached to it. */
  onRefresh?: () => void;
}

/** Milliseconds for which the user sees that the device is being asked. */
const ASKING = 1000;

const toDevicePage = () => navigationUtils.navigate('DevicePageScreen');

/** What there is to know of a device, its name, and the way to get rid of it. */
export const DeviceInfo = ({ device, sections, hasMenus = false, onRefresh }: Props) => {
  const dispatch = useAppDispatch();
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  const { left, right, bottom } = useSafeAreaInsets();
  const { name, onChangeName } = useDeviceName(device);
  const [isAsking, setAsking] = useState(false);
  const [isRemoving, setRemoving] = useState(false);

  const menu = useMemo(() => {
    const remove = async (isOwnerToo: boolean) => {
      setRemoving(true);
      await dispatch(removeDevice(device, isOwnerToo)).catch(() =>
        dispatch(tell({ title: 'something_went_wrong', description: 'sync_failed_details' })),
      );
      setRemoving(false);
    };
    return <RemovalMenu isOwner={device.current_user_is_owner ?? false} onConfirm={remove} />;
  }, [device, dispatch]);
  useDeviceHeader(t('device_info_screen.header_title'), { extraActions: menu, onClose: toDevicePage });

  const refresh = async () => {
    setAsking(true);
    onRefresh?.();
    await delay(ASKING);
    setAsking(false);
  };

  return (
    <View style={[styles.screen, { backgroundColor: surface }]}>
      <ScrollView
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        refreshControl={onRefresh && <RefreshControl refreshing={isAsking} onRefresh={refresh} />}
        contentContainerStyle={[
          styles.column,
          { paddingLeft: left, paddingRight: right, paddingBottom: bottom + 24 },
        ]}
      >
        <View style={styles.name}>
          <Input
            title={t('device_info_screen.name')}
            value={name}
            onChangeText={onChangeName}
            autoCorrect={false}
          />
        </View>
        {sections.map(({ title, index, data, menuItems }) => (
          <View key={index ?? 'device'} style={styles.section}>
            <GorlinSection
              title={title}
              rightComponent={
                menuItems && <DeviceMenu items={menuItems} color={ButtonColor.Neutral} disabled={!hasMenus} />
              }
            />
            {data.map((row, place) => (
              <DeviceInfoRow key={row.title} row={row} withDivider={place < data.length - 1} />
            ))}
          </View>
        ))}
      </ScrollView>
      {isRemoving ? <BusyCover /> : null}
    </View>
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1 },
  column: { width: '100%', maxWidth: 640, alignSelf: 'center' },
  name: { padding: 16 },
  section: { marginBottom: 8 },
});
