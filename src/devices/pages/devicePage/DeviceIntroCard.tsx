import { Image, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { RootState } from '@/core/store/types';
import {
  ButtonMode,
  ButtonTextShape,
  GorlinButton,
  GorlinIcon,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { markColor } from '@/design/theme/markColor';
import { usePictureStyle } from '@/design/theme/usePictureStyle';
import { t } from '@/i18n/texts';
import { getDeviceImageByType } from '../../device/deviceImages';
import { isMFDDevice } from '../../device/kinds';
import { deviceModelIsLorvex } from '../../device/models';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { MirrorButton } from '../../mirroring/MirrorButton';
import { getManagedMfdLastWRnTSyncDate } from '../../registry/managedDeviceSelectors';
import { getDeviceStatus } from '../../registry/pairing/pairingState';
import { getDeviceError } from '../../registry/registrySelectors';
import { SyncButton } from '../../sync/SyncButton';
import { connectionIcon } from '../connectionIcon';

interface Props {
  device: RegisteredDevice;
  isConnected: boolean;
  onDisconnect: () => void;
}

/** Whose a sailing processor is, or why that couldn't be settled. */
const PairingStatus = ({ localId }: { localId: string }) => {
  const error = useSelector((state: RootState) => getDeviceError(state, localId));
  const status = useSelector((state: RootState) => getDeviceStatus(state, localId));
  return <GorlinText style={styles.centered}>{error ? t(error) : status}</GorlinText>;
};

const LastSync = () => (
  <GorlinText style={styles.centered}>{useSelector(getManagedMfdLastWRnTSyncDate)}</GorlinText>
);

/** The device as it stands on board, and whether the phone reaches it. */
export const DeviceIntroCard = ({ device, isConnected, onDisconnect }: Props) => {
  const { theme } = useGorlinTheme();
  const pictureStyle = usePictureStyle();
  const picture = getDeviceImageByType(device.device_type_id);
  return (
    <View style={[styles.card, { backgroundColor: theme.gorlinChips.UI1Default.surface }]}>
      <View style={styles.state}>
        {isConnected ? (
          <>
            <View style={[styles.dot, { backgroundColor: markColor(theme, 'PositiveDefault') }]} />
            <GorlinText variant={TextVariant.Label1Bold} style={styles.stateText}>
              {t('device_connected')}
            </GorlinText>
            <GorlinButton
              text={t('disconnect')}
              mode={ButtonMode.Text}
              shape={ButtonTextShape.Lozenge}
              onPress={onDisconnect}
            />
          </>
        ) : (
          <>
            <GorlinIcon name={connectionIcon(device, false)} />
            <GorlinText variant={TextVariant.Label1Bold} style={styles.stateText}>
              {t('not_connected')}
            </GorlinText>
          </>
        )}
      </View>
      {picture ? (
        <Image
          source={picture}
          resizeMode="contain"
          style={[styles.picture, pictureStyle, !isConnected && styles.away]}
        />
      ) : null}
      {isConnected && isMFDDevice(device.device_type_id) ? <LastSync /> : null}
      <SyncButton device={device} isConnected={isConnected} />
      <MirrorButton device={device} isConnected={isConnected} />
      {deviceModelIsLorvex(device.properties.model) ? <PairingStatus localId={device.local_id} /> : null}
    </View>
  );
};

const styles = StyleSheet.create({
  card: { gap: 16, padding: 16, borderRadius: 12 },
  state: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 56 },
  stateText: { flex: 1 },
  dot: { width: 12, height: 12, borderRadius: 6 },
  picture: { width: '100%', height: 200 },
  away: { opacity: 0.35 },
  centered: { textAlign: 'center' },
});
