import { StyleSheet } from 'react-native';
import { t } from '@/i18n/texts';
import { ButtonList } from '@/ui/guide/ButtonList';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { PaperIcon, PaperText } from '@/ui/paper';
import type { KnownNetwork } from '../../network/knownNetworks';
import { MFDWifiConnectionList } from '../../network/screens/MFDWifiConnectionList';

interface Props {
  list: readonly KnownNetwork[];
  onItemPress: (network: KnownNetwork) => void;
  onAddOtherNetwork: () => void;
}

/** On which Wi-Fi are the chartplotters? */
export const NetworkSelection = ({ list, onItemPress, onAddOtherNetwork }: Props) => {
  const others = list.filter(({ connected }) => !connected);
  return (
    <TrollingMotorGuideScreen
      title={t('select_vessel_network')}
      detailInfo={t('select_vessel_network_detail')}
      contentStyle={styles.content}
    >
      {list.length === 0 ? (
        <>
          <PaperIcon name="wifi-off" size={120} />
          <PaperText style={styles.nothing}>{t('no_network_found')}</PaperText>
        </>
      ) : null}
      <ButtonList
        containerStyle={styles.buttons}
        buttons={[{ text: t('add_other_network'), onPress: onAddOtherNetwork }]}
      />
      <MFDWifiConnectionList
        iconOf={({ connected }) => (connected ? 'wifi' : 'power-standby')}
        sections={[
          { title: t('connected'), networks: list.filter(({ connected }) => connected) },
          {
            title: t('previously_connected'),
            networks: others.filter(({ connectedDate }) => connectedDate),
          },
          { title: t('other_networks'), networks: others.filter(({ connectedDate }) => !connectedDate) },
        ]}
        onItemPress={onItemPress}
      />
    </TrollingMotorGuideScreen>
  );
};

const styles = StyleSheet.create({
  content: { gap: 16 },
  nothing: { fontSize: 16, textAlign: 'center' },
  buttons: { width: '100%' },
});
