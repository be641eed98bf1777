import { useState } from 'react';
import { t } from '@/i18n/texts';
import { BottomPanel } from '@/ui/guide/BottomPanel';
import { ButtonStyleType } from '@/ui/guide/guideButton';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import type { KnownNetwork } from '../../network/knownNetworks';
import { MFDWifiConnectionList } from '../../network/screens/MFDWifiConnectionList';

interface Props {
  wifiList: readonly KnownNetwork[];
  onConnectNew: () => void;
  onHelp: () => void;
  onItemPress: (network: KnownNetwork) => void;
  hideContactSupport?: boolean;
}

/** For whoever has no code: on which network is the new device? */
export const CanNotFindQRCodePrimary = ({
  wifiList,
  onConnectNew,
  onHelp,
  onItemPress,
  hideContactSupport = false,
}: Props) => {
  const [isScrollable, setIsScrollable] = useState(false);
  const { primary, secondary } = ButtonStyleType;
  const help = { text: t('help'), style: secondary, onPress: onHelp };
  return (
    <TrollingMotorGuideScreen
      title={t('can_not_find_the_qr_code_title')}
      detailInfo={t('can_not_find_the_qr_code_details')}
      onScrollable={setIsScrollable}
      showBottomShadow={isScrollable}
      bottomPanel={
        <BottomPanel
          hint={t('not_in_list')}
          buttons={[
            { text: t('connect_new'), style: primary, onPress: onConnectNew },
            ...(hideContactSupport ? [] : [help]),
          ]}
        />
      }
    >
      <MFDWifiConnectionList
        sections={[
          {
            title: t('continue_with_active_vessel_network'),
            networks: wifiList.filter(({ connected }) => connected),
          },
          {
            title: t('connect_to_a_different_vessel_network'),
            networks: wifiList.filter(({ connected }) => !connected),
          },
        ]}
        onItemPress={onItemPress}
      />
    </TrollingMotorGuideScreen>
  );
};
