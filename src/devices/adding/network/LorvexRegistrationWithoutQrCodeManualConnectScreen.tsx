import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { commonAddLorvexNavigationOptions, useNavigationOptions } from '../../parts/navigationOptions';
import { CANCEL_REASON_MFD_USER_ABANDONED_IN_APP_QR_CONNECTION_PRIMING } from '../../registry/addingState';
import { getAllLorvexDevices } from '../../registry/registrySelectors';
import { lorvexCancelAddFlow } from '../endAdding';
import { lorvexNavigateToWithoutQrCodeConnectingNetwork } from '../lorvexFlow';
import { JoiningSteps } from './ManualConnection';

const LorvexRegistrationWithoutQrCodeManualConnectScreen = () => {
  useNavigationOptions(commonAddLorvexNavigationOptions);
  const dispatch = useAppDispatch();
  const hasProcessor = useSelector(getAllLorvexDevices).length > 0;
  return (
    <TrollingMotorGuideScreen
      title={t(hasProcessor ? 'connect_new' : 'can_not_find_the_qr_code_title')}
      detailInfo={hasProcessor ? undefined : t('sailing_processor_connect_first_detail')}
      primaryButton={{
        text: t('continue'),
        onPress: () => lorvexNavigateToWithoutQrCodeConnectingNetwork(),
      }}
      secondaryButton={{
        text: t('cancel'),
        onPress: () =>
          dispatch(lorvexCancelAddFlow(CANCEL_REASON_MFD_USER_ABANDONED_IN_APP_QR_CONNECTION_PRIMING)),
      }}
    >
      <JoiningSteps />
    </TrollingMotorGuideScreen>
  );
};
export default LorvexRegistrationWithoutQrCodeManualConnectScreen;
