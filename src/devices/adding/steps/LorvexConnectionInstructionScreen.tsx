import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { commonAddLorvexNavigationOptions, useNavigationOptions } from '../../parts/navigationOptions';
import { CANCEL_REASON_MFD_USER_ABANDONED_IN_APP_QR_CONNECTION_PRIMING } from '../../registry/addingState';
import { lorvexCancelAddFlow } from '../endAdding';
import { lorvexNavigateToWithoutQrCodeConnectingNetwork } from '../lorvexFlow';

/** Lets the user join the network of a sailing processor, which is scanned then. */
const LorvexConnectionInstructionScreen = () => {
  useNavigationOptions(commonAddLorvexNavigationOptions);
  const dispatch = useAppDispatch();
  return (
    <TrollingMotorGuideScreen
      title={t('sailing_processor_connection_instruction_title')}
      detailInfo={t('sailing_processor_connection_instruction')}
      primaryButton={{
        text: t('continue'),
        onPress: () => lorvexNavigateToWithoutQrCodeConnectingNetwork(),
      }}
      secondaryButton={{
        text: t('cancel'),
        onPress: () =>
          dispatch(lorvexCancelAddFlow(CANCEL_REASON_MFD_USER_ABANDONED_IN_APP_QR_CONNECTION_PRIMING)),
      }}
    />
  );
};
export default LorvexConnectionInstructionScreen;
