import { Image, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import {
  ButtonMode,
  ButtonSize,
  ButtonTextShape,
  GorlinButton,
  GorlinIcon,
  GorlinIcons,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { markColor } from '@/design/theme/markColor';
import { usePictureStyle } from '@/design/theme/usePictureStyle';
import { t } from '@/i18n/texts';
import { getDeviceImageByType } from '../../device/deviceImages';
import { isMFDDevice } from '../../device/kinds';
import { deviceModelIsLorvex, modelIsZorvikMFD } from '../../device/models';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { MirrorButton } from '../../mirroring/MirrorButton';
import { CardButton } from '../../parts/CardButton';
import { getDeviceIsPaired, getDeviceStatus } from '../../registry/pairing/pairingState';
import { getDeviceError } from '../../registry/registrySelectors';
import { getSensorLogIsLoading, getSensorLogLastUpdate } from '../../sensorLogs/sensorLogsState';
import { getManagedMfdLastWRnTSyncDate } from '../../sync/lastSync';
import { SyncButton } from '../../sync/SyncButton';
import { isSynchronising } from '../../sync/syncState';
import { connectionIcon } from '../connectionIcon';
import { disconnect } from './connection';
import { can } from './features';
import { getSyncText, syncSensorLogs } from './processorSync';

interface Props {
  device: RegisteredDevice;
  isConnected: boolean;
  /** A sailing processor asks for its PIN, or takes none for a while. */
  needsPin: boolean;
  /** Hears while the page has to wait. */
  onBusy: (isBusy: boolean) => void;
}

/** Why the cloud hasn't taken a device; or else whose it is, which only sailing processors tell. */
const PairingStatus = ({ device: { local_id, properties } }: Pick<Props, 'device'>) => {
  const error = useSelector((state: RootState) => getDeviceError(state, local_id));
  const status = useSelector((state: RootState) => getDeviceStatus(state, local_id));
  return error || deviceModelIsLorvex(properties.model) ? (
    <GorlinText style={styles.centered}>{error ? t(error) : status}</GorlinText>
  ) : null;
};

const ProcessorSyncButton = ({ device, isConnected, needsPin, onBusy }: Props) => {
  const dispatch = useAppDispatch();
  const { serial_number = '', properties } = device;
  const isPaired = useSelector((state: RootState) => getDeviceIsPaired(state, properties.deviceId ?? ''));
  const isLoading = useSelector((state: RootState) => getSensorLogIsLoading(state, serial_number));
  const isSyncUnderWay = useSelector(isSynchronising);
  return (
    <CardButton
      icon={GorlinIcons.Link}
      text="sync"
      disabled={!isConnected || !isPaired || isLoading || isSyncUnderWay || needsPin}
      onPress={() => dispatch(syncSensorLogs(serial_number, onBusy))}
    />
  );
};

/** When the device and the phone were brought in line last. */
const LastSync = ({ device, isConnected }: Pick<Props, 'device' | 'isConnected'>) => {
  const { serial_number = '', properties } = device;
  const isProcessor = deviceModelIsLorvex(properties.model);
  const lastLogs = useSelector((state: RootState) => getSensorLogLastUpdate(state, serial_number));
  const text = useSelector((state: RootState) =>
    isProcessor ? getSyncText(state, serial_number) : getManagedMfdLastWRnTSyncDate(state),
  );
  return isConnected || lastLogs ? <GorlinText style={styles.centered}>{text}</GorlinText> : null;
};

/** The device as it stands on board, and whether the phone reaches it. */
export const DeviceIntroCard = (props: Props) => {
  const { device, isConnected, onBusy } = props;
  const dispatch = useAppDispatch();
  const { theme } = useGorlinTheme();
  const pictureStyle = usePictureStyle();
  const picture = getDeviceImageByType(device.device_type_id);
  const { model, ip } = device.properties;
  const leave = async () => {
    onBusy(true);
    await dispatch(disconnect(device));
    onBusy(false);
  };
  return (
    <View style={[styles.card, { backgroundColor: theme.gorlinChips.UI1Default.surface }]}>
      {isConnected ? (
        <View style={styles.connected}>
          <View style={[styles.dot, { backgroundColor: markColor(theme, 'PositiveDefault') }]} />
          <GorlinText variant={TextVariant.Label1Bold} style={styles.connectedText}>
            {t('device_connected')}
          </GorlinText>
          {can(device, 'disconnect') ? (
            <GorlinButton
              text={t('disconnect')}
              mode={ButtonMode.Text}
              size={ButtonSize.Small}
              shape={ButtonTextShape.Lozenge}
              labelAt="right"
              onPress={leave}
            />
          ) : null}
        </View>
      ) : null}
      {picture ? (
        <Image
          source={picture}
          resizeMode="contain"
          style={[styles.picture, pictureStyle, !isConnected && styles.away]}
        />
      ) : null}
      {isConnected ? null : (
        <View style={styles.notConnected}>
          <GorlinIcon name={connectionIcon(device, false)} />
          <GorlinText variant={TextVariant.Label1Bold}>{t('not_connected')}</GorlinText>
        </View>
      )}
      <PairingStatus device={device} />
      <LastSync device={device} isConnected={isConnected} />
      {isConnected && modelIsZorvikMFD(model) && !ip ? (
        <GorlinText style={styles.centered}>{t('retrieving_ip_address')}</GorlinText>
      ) : null}
      {can(device, 'sync') ? (
        <View style={styles.buttons}>
          {isMFDDevice(device.device_type_id) ? (
            <SyncButton device={device} isConnected={isConnected} />
          ) : (
            <ProcessorSyncButton {...props} />
          )}
          <MirrorButton device={device} isConnected={isConnected} />
        </View>
      ) : null}
    </View>
  );
};

const styles = StyleSheet.create({
  card: { gap: 16, padding: 16, borderRadius: 12 },
  connected: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 56 },
  connectedText: { flex: 1 },
  notConnected: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  dot: { width: 12, height: 12, borderRadius: 6 },
  picture: { width: '100%', height: 200 },
  away: { opacity: 0.35 },
  centered: { textAlign: 'center' },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
});
