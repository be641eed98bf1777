/*
 * Shows why a connection attempt ended and offers the ways on, for a failed Wi-Fi as well as for a
 * unit that wasn't found. The caller gives the title and the callbacks; the screen keeps no state
 * and adds two of its buttons only on condition.
 */
import { DEBUG_MFD } from '@/core/developer/switches';
import { t } from '@/i18n/texts';
import { ButtonStyleType } from '@/ui/guide/guideButton';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';

interface Props {
  errorTitle: string;
  /**
   * Its message is shown in place of the general text when DEBUG_MFD is on, and nowhere otherwise.
   */
  error: Error;
  onRetryPress: () => void;
  onCancelPress: () => void;
  /**
   * Left out, it takes its button with it: the list then holds undefined, which draws nothing.
   */
  onConnectManuallyPress?: () => void;
  onNavigateToCustomerSupport: () => void;
  hideContactSupport: boolean;
}

/** The unit, or its Wi-Fi, couldn't be reached. */
export const MfdConnectionFailedScreen = ({
  errorTitle,
  error,
  onRetryPress,
  onCancelPress,
  onConnectManuallyPress,
  onNavigateToCustomerSupport,
  hideContactSupport,
}: Props) => {
  const { primary, secondary } = ButtonStyleType;
  return (
    <TrollingMotorGuideScreen
      title={errorTitle}
      detailInfo={DEBUG_MFD ? `\nError:${error.message}` : t('chart_plotter_wifi_connection_failure_body')}
      buttons={[
        { text: t('retry'), style: primary, onPress: onRetryPress },
        { text: t('close'), style: primary, onPress: onCancelPress },
        onConnectManuallyPress && {
          text: t('connect_manually'),
          style: secondary,
          onPress: onConnectManuallyPress,
        },
        !hideContactSupport && { text: t('help'), style: secondary, onPress: onNavigateToCustomerSupport },
      ]}
    />
  );
};
