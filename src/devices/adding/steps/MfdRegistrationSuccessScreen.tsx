import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { completeAddMfdFlow } from '../endAdding';
import {
  getConnectableDeviceNavigationOptionsWithoutBackButton,
  useNavigationOptions,
} from './navigationOptions';
import { stepLine } from './stepParts';

const MfdRegistrationSuccessScreen = () => {
  useNavigationOptions(getConnectableDeviceNavigationOptionsWithoutBackButton);
  const dispatch = useAppDispatch();
  return (
    <TrollingMotorGuideScreen
      step={stepLine(5, 5)}
      title={t('chart_plotter_registration_success_title')}
      detailInfo={t('chart_plotter_registration_success_body')}
      primaryButton={{ text: t('get_started'), onPress: () => dispatch(completeAddMfdFlow()) }}
    />
  );
};
export default MfdRegistrationSuccessScreen;
