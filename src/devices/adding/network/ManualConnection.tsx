import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { openAppSettings } from '@/core/systemLinks/systemLinks';
import { t } from '@/i18n/texts';
import { ButtonStyleType } from '@/ui/guide/guideButton';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { PaperModal } from '@/ui/paper';
import { MfdManualConnectionInstructionsWithoutSSIDAndPassword } from '../../network/screens/MfdManualConnectionInstructions';

interface Props {
  title: string;
  detailInfo: string;
  onContinue: () => void;
  onScanQRCode: () => void;
  onCancel: () => void;
}

/** How to join a Wi-Fi in the phone's settings. */
export const JoiningSteps = () => (
  <MfdManualConnectionInstructionsWithoutSSIDAndPassword
    hint={t('on_your_phone')}
    style={styles.steps}
    steps={[
      { description: t('go_to_the_wifi_settings') },
      { description: t('select_and_connect_to_the_unit') },
      { description: t('return_back_to_this_app') },
    ]}
  />
);

/** How to join the Wi-Fi of a device by hand, of which nothing is known yet. */
export const ManualConnectionWithoutSSIDAndPassword = ({
  title,
  detailInfo,
  onContinue,
  onScanQRCode,
  onCancel,
}: Props) => {
  const [isJoining, setIsJoining] = useState(false);
  const close = () => setIsJoining(false);
  return (
    <>
      <TrollingMotorGuideScreen
        title={title}
        detailInfo={detailInfo}
        primaryButton={{ text: t('continue'), onPress: onContinue }}
        secondaryButton={{ text: t('cancel'), onPress: onCancel }}
      >
        <MfdManualConnectionInstructionsWithoutSSIDAndPassword
          hint={t('on_the_chartplotter')}
          style={styles.steps}
          steps={[
            { description: t('press_power') },
            { description: t('wireless') },
            {
              buttons: [
                { text: t('scan_wifi_qr_code'), style: ButtonStyleType.primary, onPress: onScanQRCode },
                { text: t('connect_manually'), onPress: () => setIsJoining(true) },
              ],
            },
          ]}
        />
      </TrollingMotorGuideScreen>
      {isJoining ? (
        <PaperModal
          aria-label={t('enter_wifi_credentials')}
          visible
          showCloseButton={false}
          onClose={close}
          containerStyle={styles.dialog}
        >
          <TrollingMotorGuideScreen
            title={t('enter_wifi_credentials')}
            primaryButton={{
              text: t('open_wifi_settings_now'),
              onPress: () => {
                openAppSettings();
                close();
              },
            }}
            secondaryButton={{ text: t('cancel'), onPress: close }}
          >
            <JoiningSteps />
          </TrollingMotorGuideScreen>
        </PaperModal>
      ) : null}
    </>
  );
};

const styles = StyleSheet.create({
  steps: { width: '70%' },
  dialog: { width: '85%', maxWidth: 600, maxHeight: '80%' },
});
