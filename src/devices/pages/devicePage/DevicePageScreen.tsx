import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { formatBytes } from '@/content/tracks/trip/tripFiles';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk, RootState } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { GorlinIcons, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { ScreenFooter } from '@/ui/screens/ScreenFooter';
import { isDeviceTrollingMotor } from '../../device/kinds';
import { modelIsZorvikMFD } from '../../device/models';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { DEVICE_TYPE_LORVEX } from '../../device/vocabulary';
import { DeviceHelpRow } from '../../help/DeviceHelpRow';
import { stopConnecting } from '../../network/managed/connectToUnit';
import { deleteManagedDevice } from '../../network/managed/managedChartplotter';
import { mayFollowLorvex } from '../../network/monitor/unitLinks';
import { getDevices } from '../../registry/deviceOperations';
import { getIsMonitoredDeviceStored } from '../../registry/managedDeviceSelectors';
import {
  clearRequiredAction,
  DeepLinkIntentModalState,
  getIsConnecting,
  getIsDisconnecting,
  getManagedDevice,
  getRequiredActionForManagedMfd,
  type RequiredAction,
} from '../../registry/managedDeviceState';
import { connectAndPublishSWStateFromDeepLink } from '../../updates/connectFromCode';
import { getManagedDeviceUpdate } from '../../updates/managedDeviceUpdate';
import { versionOf } from '../../updates/manifest';
import { prepareSoftwareUpdate } from '../../updates/prepareUpdate';
import { SoftwareRow } from '../../updates/SoftwareRow';
import { canTransferTo } from '../../updates/transfer/transferUpdate';
import { BusyCover } from '../BusyCover';
import { DeepLinkIntentModal } from '../DeepLinkIntentModal';
import { useDeviceHeader } from '../useDeviceHeader';
import { connect, disconnect } from './connection';
import { DeviceIntroCard } from './DeviceIntroCard';
import { MenuRow } from './MenuRow';
import { ProcessorRows } from './ProcessorRows';
import { useMotorConnection } from './useMotorConnection';

/** Whether there is a way to such a device in this edition. */
const isWithinReach = (device: RegisteredDevice, state: RootState) =>
  !isDeviceTrollingMotor(device) && (device.device_type_id !== DEVICE_TYPE_LORVEX || mayFollowLorvex(state));

/** These are to be read with the device at hand. */
const { connecting, all_up_to_date, update_available } = DeepLinkIntentModalState;
const ABOUT_SOFTWARE: readonly RequiredAction[] = [connecting, all_up_to_date, update_available];

const getIsBusy = (state: RootState) => getIsConnecting(state) || getIsDisconnecting(state);

/** What was to be said of a device doesn't concern the next one. By then that may have something of its own. */
const forgetAction =
  ({ local_id }: RegisteredDevice): AppThunk =>
  (dispatch, getState) => {
    if (getManagedDevice(getState())?.local_id === local_id) {
      dispatch(clearRequiredAction());
    }
  };

const DevicePage = ({ device }: { device: RegisteredDevice }) => {
  const dispatch = useAppDispatch();
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  const { left, right, bottom } = useSafeAreaInsets();
  const motor = useMotorConnection(device);
  const isOnNetwork = useSelector(getIsMonitoredDeviceStored) ?? false;
  const isConnected = motor?.isConnected ?? isOnNetwork;
  const isBusy = useSelector(getIsBusy) || motor?.isBusy;
  const isInReach = useSelector((state: RootState) => isWithinReach(device, state));
  const canConnect = motor !== undefined || isInReach;
  const requiredAction = useSelector(getRequiredActionForManagedMfd);
  const offered = useSelector(getManagedDeviceUpdate);
  const isUpdatable = useSelector((state: RootState) => canTransferTo(device, state));
  const [isLeaving, setLeaving] = useState(false);
  const { device_software_version: version = '', properties } = device;

  const forget = useEffectEvent(() => dispatch(forgetAction(device)));
  useEffect(() => forget, []);
  const done = () => dispatch(clearRequiredAction());
  const leave = async () => {
    setLeaving(true);
    await (motor?.disconnect() ?? dispatch(disconnect(device)));
    setLeaving(false);
  };

  return (
    <View style={[styles.screen, { backgroundColor: surface }]}>
      <ScrollView
        contentContainerStyle={[
          styles.column,
          { paddingLeft: left + 16, paddingRight: right + 16, paddingBottom: bottom + 96 },
        ]}
      >
        <DeviceIntroCard device={device} isConnected={isConnected} onDisconnect={leave} />
        {requiredAction && (!isConnected || ABOUT_SOFTWARE.includes(requiredAction)) ? (
          <DeepLinkIntentModal
            deepLinkIntentModalState={requiredAction}
            updateVersionInfo={{
              brand: properties.brand ?? '',
              model: properties.model ?? '',
              version,
              newVersion: offered ? versionOf(offered) : version,
              size: formatBytes(Number(offered?.Size ?? 0), 1),
            }}
            onConnectPress={() => {
              done();
              dispatch(
                modelIsZorvikMFD(properties.model) ? connectAndPublishSWStateFromDeepLink() : connect(),
              );
            }}
            onStartUpdatePress={() => {
              done();
              dispatch(prepareSoftwareUpdate()).catch(dispatchCatchError);
            }}
            onUpdateLaterPress={done}
            onCloseModalPress={done}
          />
        ) : null}
        <View style={styles.menu}>
          {isUpdatable ? <SoftwareRow device={device} isConnected={isConnected} /> : null}
          {isConnected && device.device_type_id === DEVICE_TYPE_LORVEX ? (
            <ProcessorRows device={device} />
          ) : null}
          <DeviceHelpRow />
          <MenuRow
            icon={GorlinIcons.Delete}
            title="remove_device"
            onPress={() => dispatch(deleteManagedDevice())}
          />
        </View>
      </ScrollView>
      {isConnected || requiredAction || !canConnect ? null : (
        <ScreenFooter
          primaryLabel={t('connect_device')}
          primaryAction={motor?.connect ?? (() => dispatch(connect()))}
        />
      )}
      {isBusy || isLeaving ? <BusyCover /> : null}
    </View>
  );
};

/** One of the user's devices: how it is, and what can be done with it. */
const DevicePageScreen = () => {
  const dispatch = useAppDispatch();
  const device = useSelector(getManagedDevice);
  useDeviceHeader(device?.device_name ?? '', { description: device?.properties.model });
  useEffect(
    () => () => {
      dispatch(stopConnecting());
      dispatch(getDevices());
    },
    [dispatch],
  );
  return device ? <DevicePage device={device} /> : null;
};
export default DevicePageScreen;

const styles = StyleSheet.create({
  screen: { flex: 1 },
  column: { width: '100%', maxWidth: 640, alignSelf: 'center', gap: 16, paddingTop: 16 },
  menu: { borderRadius: 12, overflow: 'hidden' },
});
