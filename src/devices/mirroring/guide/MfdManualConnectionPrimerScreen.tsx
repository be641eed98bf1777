/*
 * Shows the network's name and passphrase for joining by hand, then checks the result when the
 * user returns to the application. A check waits a moment, reads the network the phone is on and
 * compares it with the expected name. A match leaves through onSuccess, and anything else becomes
 * an error with a way back to the instructions. A counter shared by the checks decides which of
 * them may still act.
 */
import { useEffect, useRef, useState } from 'react';
import { DEBUG_MFD_MIRRORING } from '@/core/developer/switches';
import { useReturn } from '@/core/deviceState/useReturn';
import { openAppSettings } from '@/core/systemLinks/systemLinks';
import { t } from '@/i18n/texts';
import { delay } from '@/measures/time';
import { ButtonStyleType } from '@/ui/guide/guideButton';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { getSSID } from '../../network/joinWifi';
import type { NetworkDetails } from '../../network/networkDetails';
import { MfdManualWifiConnection } from '../../network/screens/MfdManualWifiConnection';
import { BusyStep } from '../../parts/BusyStep';

interface Props {
  mfdName: string;
  wifiDetail: NetworkDetails;
  onSuccess: () => void;
  onNavigateToCustomerSupport: () => void;
  onCancel: () => void;
  hideContactSupport: boolean;
}

/** Milliseconds in which the phone gets an address on its new network. */
const TIME_TO_JOIN = 3000;

/** Tells how to join the unit's Wi-Fi by hand, and looks whether that has worked when the user comes back. */
export const MfdManualConnectionPrimerScreen = ({
  mfdName,
  wifiDetail: { ssid, passphrase },
  onSuccess,
  onNavigateToCustomerSupport,
  onCancel,
  hideContactSupport,
}: Props) => {
  // A failure is kept as the Error itself, so its message travels with the step.
  const [step, setStep] = useState<'instructions' | 'checking' | Error>('instructions');
  /** Of the newest check: one that is older, or outlives the screen, has no say. */
  const check = useRef(0);
  // With the raised number, a check that is still waiting when the screen goes can't call
  // onSuccess and move a guide the user has cancelled.
  useEffect(
    () => () => {
      check.current += 1;
    },
    [],
  );
  const showInstructions = () => {
    check.current += 1;
    setStep('instructions');
  };

  useReturn(async () => {
    check.current += 1;
    // If the user returns twice, one second apart, the checks own 1 and 2. The first wakes after
    // three seconds, finds 2 and stops; the second decides a second later.
    const own = check.current;
    setStep('checking');
    await delay(TIME_TO_JOIN);
    const current = await getSSID();
    // Looked at after both waits, since the user may leave during either.
    if (check.current !== own) {
      return;
    }
    // The names must be equal to the letter. A phone that is on no network, or whose network has
    // no readable name, ends in the error too.
    if (current === ssid) onSuccess();
    else setStep(new Error(`current SSID(${current}) isn't equal to expected ${ssid}`));
  });

  if (step instanceof Error) {
    const { primary, secondary } = ButtonStyleType;
    const reason = DEBUG_MFD_MIRRORING ? `\n\nError:${step.message}` : '';
    return (
      <TrollingMotorGuideScreen
        title={t('connection_error')}
        detailInfo={`${t('mfd_cannot_be_reached_on_network', { name: mfdName, ssid })}${reason}`}
        buttons={[
          { text: t('retry'), style: primary, onPress: showInstructions },
          !hideContactSupport && { text: t('help'), style: primary, onPress: onNavigateToCustomerSupport },
          { text: t('cancel'), style: secondary, onPress: onCancel },
        ]}
      />
    );
  }
  return step === 'checking' ? (
    <BusyStep title={t('connecting')} detailInfo={t('connecting_to', { name: ssid })} />
  ) : (
    <TrollingMotorGuideScreen
      title={t('connect_manually')}
      detailInfo={t('connect_manually_screen_body')}
      secondaryButton={{ text: t('cancel'), onPress: onCancel }}
    >
      <MfdManualWifiConnection ssid={ssid} passphrase={passphrase} openWifiSettingsPress={openAppSettings} />
    </TrollingMotorGuideScreen>
  );
};
