import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import {
  getConnectableDeviceNavigationOptionsWithoutBackButton,
  useNavigationOptions,
} from '../../parts/navigationOptions';
import { stepLine } from '../../parts/stepParts';
import { completeAddMfdFlow } from '../endAdding';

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
