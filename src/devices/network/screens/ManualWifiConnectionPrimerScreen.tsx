import { useEffect, useRef, useState } from 'react';
import { useReturn } from '@/core/deviceState/useReturn';
import { openWifiSettings } from '@/core/systemLinks/systemLinks';
import type { TextKey } from '@/i18n';
import { t } from '@/i18n/texts';
import { delay } from '@/measures/time';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { BusyStep } from '../../parts/BusyStep';
import { canAskOn } from '../joinWifi';
import { MfdManualWifiConnection } from './MfdManualWifiConnection';

interface Props {
  /** Of the unit. */
  name: string;
  ssid: string;
  passphrase: string;
  /** Answers whether the unit is on the phone's network. */
  onVerifyConnectSuccess: () => Promise<boolean>;
  onContinue: () => void;
  /** Says that the unit isn't on the phone's network. */
  unreachableText?: TextKey;
}

/** Milliseconds in which the phone gets an address on its new network. */
const TIME_TO_JOIN = 3000;

type Step = 'instructions' | 'checking' | 'connected' | { error: string };

/** Tells how to join the Wi-Fi of a unit by hand, and looks whether it has worked when the user comes back from that. */
export const ManualWifiConnectionPrimerScreen = ({
  name,
  ssid,
  passphrase,
  onVerifyConnectSuccess,
  onContinue,
  unreachableText = 'mfd_cannot_be_reached_on_network',
}: Props) => {
  const [step, setStep] = useState<Step>('instructions');
  /** Nothing once the screen has closed. */
  const newest = useRef<object | undefined>({});
  useEffect(
    () => () => {
      newest.current = undefined;
    },
    [],
  );

  const lookAround = async (): Promise<Step> => {
    await delay(TIME_TO_JOIN);
    if (!(await canAskOn({ ssid }))) {
      return { error: t('cant_connect_to_wifi', { ssid }) };
    }
    if (await onVerifyConnectSuccess().catch(() => false)) {
      return 'connected';
    }
    return { error: t(unreachableText, { name, ssid }) };
  };
  const check = async () => {
    const own = {};
    newest.current = own;
    setStep('checking');
    const next = await lookAround();
    if (newest.current === own) setStep(next);
  };
  useReturn(() => {
    if (step !== 'connected') check();
  });

  if (typeof step === 'object') {
    return (
      <TrollingMotorGuideScreen
        title={t('connection_error')}
        detailInfo={step.error}
        primaryButton={{ text: t('retry'), onPress: check }}
        secondaryButton={{ text: t('cancel'), onPress: () => setStep('instructions') }}
      />
    );
  }
  if (step === 'connected') {
    return (
      <TrollingMotorGuideScreen
        title={t('connected')}
        detailInfo={t('connected_to', { name })}
        primaryButton={{ text: t('continue'), onPress: onContinue }}
      />
    );
  }
  return step === 'checking' ? (
    <BusyStep title={t('connecting')} detailInfo={t('connecting_to', { name })} />
  ) : (
    <TrollingMotorGuideScreen title={t('connect_manually')} detailInfo={t('connect_manually_screen_body')}>
      <MfdManualWifiConnection ssid={ssid} passphrase={passphrase} openWifiSettingsPress={openWifiSettings} />
    </TrollingMotorGuideScreen>
  );
};
