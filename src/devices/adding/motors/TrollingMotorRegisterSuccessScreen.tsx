import { type RouteProp, useRoute } from '@react-navigation/native';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import {
  commonAddPellarNavigationOptionsWithoutLeft,
  useNavigationOptions,
} from '../../parts/navigationOptions';
import { backToManageDeviceAfterRegisterSuccess } from './motorFlow';

const TrollingMotorRegisterSuccessScreen = () => {
  useNavigationOptions(commonAddPellarNavigationOptionsWithoutLeft);
  const { params } = useRoute<RouteProp<{ Success?: { deviceLocalId?: string } }, 'Success'>>();
  const dispatch = useAppDispatch();
  return (
    <TrollingMotorGuideScreen
      title={t('ble_connection_step4_success_title')}
      detailInfo={t('ble_connection_step4_success_info')}
      primaryButton={{
        text: t('get_started'),
        onPress: () => dispatch(backToManageDeviceAfterRegisterSuccess(params?.deviceLocalId ?? '')),
      }}
    />
  );
};
export default TrollingMotorRegisterSuccessScreen;
