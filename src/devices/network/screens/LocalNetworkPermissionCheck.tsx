import { useEffect, useEffectEvent, useState } from 'react';
import { useReturn } from '@/core/deviceState/useReturn';
import { openAppSettings } from '@/core/systemLinks/systemLinks';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { BusyStep } from '../../parts/BusyStep';
import { checkLocalNetworkAccess } from '../localNetworkAccess';

interface Props {
  checkingTitle?: string;
  checkingDetailInfo?: string;
  unGrantedTitle?: string;
  unGrantedDetailInfo?: string;
  /** Milliseconds. */
  checkingTimeout?: number;
  /** What whoever opens it knows already. */
  localNetworkPermissionGranted?: boolean;
  onGranted: () => void;
  onCancel: () => void;
}

/** Lets nobody on who keeps the application from the local network, until that is allowed in the settings. */
export const LocalNetworkPermissionCheck = ({
  checkingTitle = t('local_network_checking_title'),
  checkingDetailInfo = t('local_network_checking_details'),
  unGrantedTitle = t('local_network_ungranted_title'),
  unGrantedDetailInfo = t('local_network_ungranted_details'),
  checkingTimeout,
  localNetworkPermissionGranted,
  onGranted,
  onCancel,
}: Props) => {
  const [isGranted, setGranted] = useState(localNetworkPermissionGranted);
  useReturn(() => setGranted(undefined));
  const goOn = useEffectEvent(onGranted);
  useEffect(() => {
    if (isGranted !== undefined) {
      return;
    }
    let isShown = true;
    checkLocalNetworkAccess(checkingTimeout)
      .catch(() => false)
      .then((isAllowed) => {
        if (isShown && isAllowed) goOn();
        else if (isShown) setGranted(false);
      });
    return () => {
      isShown = false;
    };
  }, [isGranted, checkingTimeout]);

  return isGranted === false ? (
    <TrollingMotorGuideScreen
      title={unGrantedTitle}
      detailInfo={unGrantedDetailInfo}
      primaryButton={{ text: t('open_settings'), onPress: openAppSettings }}
      secondaryButton={{ text: t('cancel'), onPress: onCancel }}
    />
  ) : (
    <BusyStep title={checkingTitle} detailInfo={checkingDetailInfo} />
  );
};
