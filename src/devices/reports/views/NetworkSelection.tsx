import { t } from '@/i18n/texts';
import { ButtonStyleType } from '@/ui/guide/guideButton';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { PaperText } from '@/ui/paper';
import type { KnownNetwork } from '../../adding/knownNetworks';
import { MFDWifiConnectionList } from '../../adding/network/MFDWifiConnectionList';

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
      buttons={[{ text: t('add_other_network'), style: ButtonStyleType.primary, onPress: onAddOtherNetwork }]}
    >
      {list.length === 0 ? <PaperText>{t('no_network_found')}</PaperText> : null}
      <MFDWifiConnectionList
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
