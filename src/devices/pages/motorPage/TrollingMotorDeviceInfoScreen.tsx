import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinHeader } from '@/design';
import { i18n, t } from '@/i18n/texts';
import { getTimeAgoString } from '@/measures/readable';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { withBLEState } from '../../adding/motors/withBLEState';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { getManagedConnectedDevice, getManagedDeviceState } from '../../link/motors/trollingMotorSelectors';
import type { ManageEntry } from '../../parts/DeviceInfoLayout';
import { useSupportButton } from '../../parts/stepParts';
import { FirmwareState, getFirmwareStatus } from '../../updates/motors/olderMotorStatus';
import { deleteTrollingMotorWithPrompt, updateTrollingMotor } from './motorOperations';
import { TrollingMotorInfoScreen } from './TrollingMotorInfoScreen';
import { useStayConnected } from './useStayConnected';

const FIRMWARE_ROWS = {
  [FirmwareState.updated]: { icon: 'check', title: 'firmware_is_up_to_date', subtitle: 'all_is_good' },
  [FirmwareState.updating]: {
    icon: 'refresh',
    title: 'update_is_in_progress',
    subtitle: 'please_wait_for_connection',
  },
  [FirmwareState.outdated]: {
    icon: 'alert-circle-outline',
    title: 'update_firmware',
    subtitle: 'your_current_firmware_is_outdated',
  },
} as const;

const MotorPage = ({ motor }: { motor: RegisteredDevice }) => {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const connection = useSelector(getManagedDeviceState);
  const firmware = useSelector(getFirmwareStatus);
  const { colors } = useComposedTheme();
  const isConnected = connection?.isConnected ?? false;
  const support = useSupportButton('contact_customer_support');
  const { device_name = '', device_software_version, properties } = motor;

  useLayoutEffect(() => {
    navigation.setOptions({
      header: () => <GorlinHeader title={device_name} backAction={navigation.goBack} />,
    });
  }, [navigation, device_name]);
  useStayConnected();

  const entries: ManageEntry[] = [
    {
      ...FIRMWARE_ROWS[firmware],
      title: t(FIRMWARE_ROWS[firmware].title),
      subtitle: t(FIRMWARE_ROWS[firmware].subtitle),
      disabled: !isConnected,
      ...(firmware === FirmwareState.outdated && {
        color: colors.error,
        onPress: () => dispatch(updateTrollingMotor()),
      }),
    },
    {
      icon: 'bookmark',
      title: t('online_manual'),
      subtitle: t('useful_tips_and_tricks'),
      onPress: () => navigationUtils.navigate('ManualsScreen', { device: motor, model: properties.model }),
    },
  ];
  if (support) {
    entries.push({
      icon: 'email',
      title: support.text,
      subtitle: t('we_will_help_you_with_anything'),
      onPress: support.onPress,
    });
  }
  const now = Date.now();
  const left = connection?.isConnected === false ? connection.disconnectedTime : null;
  return (
    <TrollingMotorInfoScreen
      isConnected={isConnected}
      since={isConnected ? t('device_is_in_range') : getTimeAgoString(left ?? new Date(now), now, i18n)}
      entries={entries}
      details={[
        [t('model'), t('brivel_pellar')],
        [t('serial_number'), properties.serial_number],
        [t('firmware_version'), device_software_version],
      ]}
      onRemove={() => dispatch(deleteTrollingMotorWithPrompt(motor))}
    />
  );
};

/** The page of an older trolling motor, which stays connected while it is open. */
const TrollingMotorDeviceInfoScreen = withBLEState(function TrollingMotorDeviceInfo() {
  const motor = useSelector(getManagedConnectedDevice);
  return motor ? <MotorPage motor={motor} /> : null;
});
export default TrollingMotorDeviceInfoScreen;
