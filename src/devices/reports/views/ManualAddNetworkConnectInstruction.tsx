import { t } from '@/i18n/texts';
import { BottomPanel } from '@/ui/guide/BottomPanel';
import { ButtonStyleType } from '@/ui/guide/guideButton';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { MfdManualConnectionInstructionsWithoutSSIDAndPassword } from '../../network/screens/MfdManualConnectionInstructions';

interface Props {
  onScanQRCode: () => void;
  onConnectManual: () => void;
}

/** How a chartplotter shows the code of its Wi-Fi. */
export const ManualAddNetworkConnectInstruction = ({ onScanQRCode, onConnectManual }: Props) => (
  <TrollingMotorGuideScreen
    title={t('connect')}
    detailInfo={t('connect_details')}
    bottomPanel={
      <BottomPanel
        buttons={[
          { text: t('scan_wifi_qr_code'), style: ButtonStyleType.primary, onPress: onScanQRCode },
          { text: t('connect_manually'), style: ButtonStyleType.secondary, onPress: onConnectManual },
        ]}
      />
    }
  >
    <MfdManualConnectionInstructionsWithoutSSIDAndPassword
      hint={t('on_the_chartplotter')}
      steps={[
        { description: t('press_power') },
        { description: t('wireless') },
        { description: `${t('on_your_phone')} ${t('scan_wifi_qr_code')}` },
      ]}
    />
  </TrollingMotorGuideScreen>
);
