import { type RouteProp, useRoute } from '@react-navigation/native';
import { useEffect } from 'react';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import {
  lorvexNavigationOptionsWithoutBackButton,
  useNavigationOptions,
} from '../../parts/navigationOptions';
import { stepLine } from '../../parts/stepParts';
import { lorvexCompleteAddFlow } from '../endAdding';

const LorvexRegistrationSuccessScreen = () => {
  useNavigationOptions(lorvexNavigationOptionsWithoutBackButton);
  const { params } = useRoute<RouteProp<{ Success?: { multipleDevices?: boolean } }, 'Success'>>();
  const dispatch = useAppDispatch();
  useEffect(() => {
    // The registration goes out as soon as there is internet, and a unit's own Wi-Fi has none.
    platform()
      .network.check()
      .then(({ isInternetReachable }) => {
        if (!isInternetReachable) dispatch(showModal(ModalType.GoToSettingsModal));
      });
  }, [dispatch]);
  return (
    <TrollingMotorGuideScreen
      step={stepLine(5, 5)}
      title={t(
        params?.multipleDevices
          ? 'sailing_processor_multiple_registration_success_title'
          : 'sailing_processor_registration_success_title',
      )}
      detailInfo={t(
        params?.multipleDevices
          ? 'sailing_processor_multiple_registration_success_body'
          : 'sailing_processor_registration_success_body',
      )}
      primaryButton={{ text: t('get_started'), onPress: () => dispatch(lorvexCompleteAddFlow()) }}
    />
  );
};
export default LorvexRegistrationSuccessScreen;
