import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { PaperActivityIndicator } from '@/ui/paper';
import { findingTrollingMotorResult } from '../../link/motors/trollingMotorSelectors';
import {
  commonAddPellarNavigationOptionsWithoutLeft,
  useNavigationOptions,
} from '../steps/navigationOptions';
import { stepLine } from '../steps/stepParts';
import { retryScanTrollingMotor } from './findMotor';
import { useSupportButton } from './useSupportButton';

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
    <TrollingMotorGuideScreen
      step={stepLine(4, 5)}
      title={t('ble_connection_step3_title')}
      detailInfo={t('ble_connection_step3_info')}
    >
      <PaperActivityIndicator size={120} />
    </TrollingMotorGuideScreen>
  );
};
export default TrollingMotorConnectingScreen;
