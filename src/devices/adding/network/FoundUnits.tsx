import { type ReactNode, useEffect, useState } from 'react';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { PaperActivityIndicator } from '@/ui/paper';
import { getSSID } from '../../network/joinWifi';
import { CANCEL_REASON_MFD_USER_ABANDONED_ADDING_FOUND_DEVICES_FROM_NO_QR_CODE_FLOW } from '../../registry/addingState';
import { useRegistration } from './useRegistration';

interface Props {
  /** The user has all of them already. */
  areKnown: boolean;
  register: (signal: AbortSignal) => AppThunk<Promise<void>>;
  cancelFlow: (reason: string) => AppThunk<Promise<void>>;
  /** The list of them. */
  children: ReactNode;
}

/** What a scan has found, to be added in one go. */
export const FoundUnits = ({ areKnown, register, cancelFlow, children }: Props) => {
  const dispatch = useAppDispatch();
  const [network_name, setNetworkName] = useState<string>();
  useEffect(() => {
    // A phone that may not know where it is keeps the name to itself.
    getSSID().then((ssid) => setNetworkName(ssid ?? t('this_network')));
  }, []);
  const { isBusy, start } = useRegistration(register);
  const cancel = () =>
    dispatch(cancelFlow(CANCEL_REASON_MFD_USER_ABANDONED_ADDING_FOUND_DEVICES_FROM_NO_QR_CODE_FLOW));
  return areKnown ? (
    <TrollingMotorGuideScreen
      title={t('found_devices_already_registered_title', { network_name })}
      detailInfo={t('found_devices_already_registered')}
      primaryButton={{ text: t('ok'), onPress: cancel }}
    >
      {children}
    </TrollingMotorGuideScreen>
  ) : (
    <TrollingMotorGuideScreen
      title={t('found_devices_to_register_on_network', { network_name })}
      detailInfo={t('found_devices_to_register_info')}
      primaryButton={{ text: t('add_these_devices'), disabled: isBusy, onPress: start }}
      secondaryButton={{ text: t('cancel'), onPress: cancel }}
    >
      {children}
      {isBusy ? <PaperActivityIndicator size={48} /> : null}
    </TrollingMotorGuideScreen>
  );
};
