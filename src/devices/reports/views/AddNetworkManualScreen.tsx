import { useEffect, useEffectEvent, useState } from 'react';
import { errorMessageOf } from '@/core/errorMessage';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { BottomPanel } from '@/ui/guide/BottomPanel';
import { ButtonStyleType } from '@/ui/guide/guideButton';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { MfdManualConnectionInstructionsWithoutSSIDAndPassword } from '../../network/screens/MfdManualConnectionInstructions';
import { ErrorScreen, NotificationScreen, SuccessIcon } from './notices';
import { ScanningComponent } from './ScanningComponent';

interface Props {
  /** The network that the phone should join, if that is known. */
  expectSsid?: string;
  /** Reads the phone's network, which may keep its name to itself; fails when that takes longer than so many milliseconds. */
  getSSID: (timeout: number) => Promise<string>;
  onScanAgain: () => void;
  onOpenWifiSetting: () => void;
}

type Stage = 'showInstructions' | 'checking' | { ssid: string } | { error: string };

const PATIENCE = 5000;

/** Tells how to join a network by hand, and where the phone is when its user comes back from that. */
export const AddNetworkManualScreen = ({ expectSsid, getSSID, onScanAgain, onOpenWifiSetting }: Props) => {
  const [stage, setStage] = useState<Stage>('showInstructions');
  const look = async (): Promise<Stage> => {
    try {
      const ssid = await getSSID(PATIENCE);
      return ssid && expectSsid && ssid !== expectSsid
        ? { error: t('not_on_expected_network', { ssid: expectSsid }) }
        : { ssid };
    } catch (error) {
      return { error: errorMessageOf(error) };
    }
  };
  const follow = useEffectEvent(async (isActive: boolean) => {
    setStage('checking');
    if (isActive) setStage(await look());
  });
  useEffect(() => platform().appState.subscribe((isActive) => void follow(isActive)), []);

  const settings = { text: t('open_wifi_settings'), onPress: onOpenWifiSetting };
  const scan = { text: t('scan_again'), onPress: onScanAgain };
  if (stage === 'checking') {
    return <ScanningComponent hint={t('checking_network')} secondaryHint={t('please_wait_a_moment')} />;
  }
  if (stage === 'showInstructions') {
    return (
      <TrollingMotorGuideScreen
        title={expectSsid ? t('add_network_manually', { ssid: expectSsid }) : t('connect_manually')}
        detailInfo={t('add_network_manually_details')}
        bottomPanel={
          <BottomPanel
            buttons={[
              { ...settings, style: ButtonStyleType.primary },
              { ...scan, style: ButtonStyleType.secondary },
            ]}
          />
        }
      >
        <MfdManualConnectionInstructionsWithoutSSIDAndPassword
          steps={[
            { description: t('go_to_the_wifi_settings') },
            { description: t('select_and_connect_to_the_unit') },
            { description: t('return_back_to_this_app') },
            { description: t('scan_again') },
          ]}
        />
      </TrollingMotorGuideScreen>
    );
  }
  return 'error' in stage ? (
    <ErrorScreen
      title={t('error')}
      detailInfo={stage.error}
      onCancel={onScanAgain}
      onRetry={() => setStage('showInstructions')}
    />
  ) : (
    <NotificationScreen
      title={stage.ssid ? t('connected_to', { name: JSON.stringify(stage.ssid) }) : t('connected')}
      notificationIcon={<SuccessIcon />}
      hint={t('is_this_your_boat_network')}
      secondaryButton={scan}
      primaryButton={settings}
    />
  );
};
