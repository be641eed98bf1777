import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { findingTrollingMotorResult } from '../../link/motors/trollingMotorSelectors';
import { BusyStep } from '../../parts/BusyStep';
import {
  commonAddPellarNavigationOptionsWithoutLeft,
  useNavigationOptions,
} from '../../parts/navigationOptions';
import { stepLine, useSupportButton } from '../../parts/stepParts';
import { retryScanTrollingMotor } from './findMotor';

const TrollingMotorConnectingScreen = () => {
  useNavigationOptions(commonAddPellarNavigationOptionsWithoutLeft);
  const dispatch = useAppDispatch();
  const hasFailed = useSelector(findingTrollingMotorResult)?.success === false;
  const support = useSupportButton('contact_support');
  return hasFailed ? (
    <TrollingMotorGuideScreen
      step={t('connection_failure')}
      title={t('ble_connection_step3_failure_title')}
      detailInfo={t('ble_connection_step3_failure_info')}
      primaryButton={{ text: t('retry'), onPress: () => dispatch(retryScanTrollingMotor()) }}
      secondaryButton={support}
    />
  ) : (
    <BusyStep
      step={stepLine(4, 5)}
      title={t('ble_connection_step3_title')}
      detailInfo={t('ble_connection_step3_info')}
    />
  );
};
export default TrollingMotorConnectingScreen;
